#include "square/zr_vellic_wall_near_people_controller.h"

#include "core/session_info.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "posting/open.h"
#include "protocol/square.h"
#include "screens/open.h"
#include "square/g_search_people_cell_data.h"
#include "square/zr_near_people_header.h"

void ZRVellicWallNearPeopleController::viewDidLoad() {
  addWall(barBottom, Unsaid::End);
  initBasicTitle(kit::localized(locationBool  ? "TKN_ADD_PIC_LOCATION"
                                : peopleOrPic ? "TKN_FOCUS_NEAR_USER"
                                              : "TKN_FOCUS_NEAR_PHOTO"));
  initLeftButton();
  if (peopleOrPic) getRightBtnOnlyWithTitle(kit::localized("TKN_RADIUS"));
}

/// How far away people may be is asked over the wall.
void ZRVellicWallNearPeopleController::rightClick() {
  if (radii_) return std::exchange(radii_, nullptr)->removeFromSuperview();
  radii_ = people::makeRadiusList(belowBar());
  radii_->setBackground(kit::look::page);
  view()->addSubview(radii_);
}

void ZRVellicWallNearPeopleController::back() { radii_ ? rightClick() : PictureWall::back(); }

void ZRVellicWallNearPeopleController::viewDidDisappear(bool animated) {
  PictureWall::viewDidDisappear(animated);
  if (radii_) rightClick();
}

bool ZRVellicWallNearPeopleController::hasFix() { return session().gpsStatus() == 2; }

// What is there

PagedScreen::Job ZRVellicWallNearPeopleController::ask(const Cursor& from, const QString&) {
  const bool isSure = !locationBool && (hasFix() || !from.isFirst());
  const ZRJsonCenter::SquareNearby near{.number = !peopleOrPic     ? "15"
                                                  : from.isFirst() ? "24"
                                                                   : "12",
                                        .userId = session().userID(),
                                        .fromQuarvo = isSure ? "false" : "true",
                                        .latitude = locationBool ? latStr : session().getLat(),
                                        .longitude = locationBool ? lonStr : session().getLon(),
                                        .type = sup_type_str,
                                        .subType = sub_type_str,
                                        .sinceId = from.sinceId};
  return [near, withUser = peopleOrPic || locationBool] {
    return withUser ? ZRJsonCenter::vl_getV2SquareNearPeopleListNumber(near)
                    : ZRJsonCenter::vl_getV2SquareNearPicListNumber(near);
  };
}

void ZRVellicWallNearPeopleController::show(const Page& page) {
  showPlace(page);
  peopleOrPic ? showPeople(page) : PictureWall::show(page);
}

void ZRVellicWallNearPeopleController::showPeople(const Page& page) {
  if (!page.isFurther) list_->resetCell();
  std::shared_ptr<GSearchPeopleCellData> row;
  for (const QJsonValue person : page.items) {
    if (!row || row->dataArray.size() == GSearchPeopleCellData::perRow)
      list_->appendCell(row = std::make_shared<GSearchPeopleCellData>());
    row->dataArray.append(person);
  }
  list_->reloadCell();
}

void ZRVellicWallNearPeopleController::showPlace(const Page& page) {
  const QJsonObject place = reply::object(page.data, "mapPoint");
  const QString title = reply::text(place, "locdesc", ""), map = reply::text(place, "mapUrl", "");
  const bool isLost = title.isEmpty() && !locationBool && !hasFix() && !page.isFurther;
  if (isLost) screens::showToast(kit::localized("TKN_NEAR_SETTITLE"));
  if (title.isEmpty() || page.items.isEmpty()) return;
  const auto* shown = dynamic_cast<const ZRNearPeopleHeader*>(list_->header());
  if (shown && shown->localTitle == title && shown->mapURL == map) return;
  list_->replaceHeaderWithView(
      kit::make<ZRNearPeopleHeader>(title, map, [lat = latStr, lon = lonStr] { posting::openNearMap(lat, lon); }));
}
