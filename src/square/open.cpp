#include "square/open.h"

#include "screens/open.h"
#include "square/square_page.h"
#include "square/zr_vellic_wall_detail_view_controller.h"

namespace square {

std::shared_ptr<BaseViewController> makeSquarePage() { return std::make_shared<SquarePage>(); }

void openWall(const QString& type, const QString& value, const QString& title) {
  auto wall = std::make_shared<ZRVellicWallDetailViewController>();
  wall->superType = type;
  wall->picSubType = value;
  wall->viewTitle = title;
  screens::push(wall);
}

void rememberPerson(const QJsonObject&) {}
void openPictureSearch(const QString&) { screens::notBuiltYet(); }
void openEffectSearch(const QString&, const QString& name) { screens::notBuiltYet(name); }
void openPicturesNear(const QString&, const QString&) { screens::notBuiltYet(); }
void openPeople(const QString&, const QString&) { screens::notBuiltYet(); }
void openNearPeople(const QString&, const QString&) { screens::notBuiltYet(); }
void openNearPictures(const QString&, const QString&) { screens::notBuiltYet(); }

}  // namespace square
