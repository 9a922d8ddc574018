#include "square/open.h"

#include "screens/open.h"
#include "square/g_img_cell_view_data.h"
#include "square/search_util.h"
#include "square/spaecial_ad_list_view_controller.h"
#include "square/square_page.h"
#include "square/zr_image_search_result.h"
#include "square/zr_new_find_view_controller.h"
#include "square/zr_search_tag_view_controller.h"
#include "square/zr_vellic_wall_detail_view_controller.h"
#include "square/zr_vellic_wall_near_people_controller.h"
#include "square/zr_vellic_wall_people_view_controller.h"

namespace square {

std::shared_ptr<BaseViewController> makeSquarePage() { return std::make_shared<SquarePage>(); }

void openWall(const QString& type, const QString& value, const QString& title) {
  auto wall = std::make_shared<ZRVellicWallDetailViewController>();
  wall->superType = type;
  wall->picSubType = value;
  wall->viewTitle = title;
  screens::push(wall);
}

std::vector<std::shared_ptr<GDataObjectV2>> makePictureRows(const QJsonArray& pictures, const Pictures& all,
                                                            int perRow) {
  return perRow == 4 ? cutIntoRows<GPersonalCell>(pictures, all) : cutIntoRows<GImgCellViewData>(pictures, all);
}

std::vector<std::shared_ptr<GDataObjectV2>> makeTopicRows(const QJsonArray& pictures, const Pictures& all) {
  return cutIntoRows<SpaecialADCell>(pictures, all);
}

void rememberPerson(const QJsonObject& person) { SearchUtil::writePeopleDataFile(person); }

void openPictureSearch(const QString& text) {
  screens::push(std::make_shared<ZRImageSearchResult>(ZRImageSearchResult::Tag, text));
}

void openEffectSearch(const QString& effect, const QString& name) {
  screens::push(std::make_shared<ZRImageSearchResult>(ZRImageSearchResult::Effect, effect, name));
}

void openFind() { screens::push(std::make_shared<ZRNewFindViewController>()); }
void openTagSearch() {
  screens::silence();
  screens::push(std::make_shared<ZRSearchTagViewController>(), false);
}

void openPicturesNear(const QString& latitude, const QString& longitude) {
  auto wall = std::make_shared<ZRVellicWallNearPeopleController>();
  wall->locationBool = true;
  wall->sup_type_str = "nearbyplace";
  wall->sub_type_str = "0";
  wall->latStr = latitude;
  wall->lonStr = longitude;
  screens::push(wall);
}

static void openNear(bool people, const QString& type, const QString& value) {
  auto wall = std::make_shared<ZRVellicWallNearPeopleController>();
  wall->peopleOrPic = people;
  wall->sup_type_str = type;
  wall->sub_type_str = value;
  screens::push(wall);
}

void openNearPeople(const QString& type, const QString& value) { openNear(true, type, value); }
void openNearPictures(const QString& type, const QString& value) { openNear(false, type, value); }

void openPeople(const QString& type) {
  auto wall = std::make_shared<ZRVellicWallPeopleViewController>();
  wall->sup_type_str = type;
  screens::push(wall);
}

void openPeopleOfInterest(const QString& id, const QString& name) {
  auto wall = std::make_shared<ZRVellicWallPeopleViewController>();
  wall->catetoryId = id;
  wall->titleCatetory = name;
  screens::push(wall);
}

std::shared_ptr<BaseViewController> makeTopicPage(const Topic& topic) {
  return std::make_shared<SpaecialADListViewController>(topic);
}

}  // namespace square
