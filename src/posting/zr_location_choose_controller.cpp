#include "posting/zr_location_choose_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/text_table.h"
#include "posting/g_checkin_cell_data.h"
#include "protocol/places.h"

using kit::localized;

static QJsonObject rememberedPlace() { return QJsonObject::fromVariantMap(preferences().getPOIId()); }

ZRLocationChooseController::ZRLocationChooseController(const QString& latitude, const QString& longitude,
                                                       Picked picked)
    : isHere_(latitude.isNull()),
      latstr_(latitude.isNull() ? session().getLat() : latitude),
      lonstr_(latitude.isNull() ? session().getLon() : longitude),
      picked_(std::move(picked)) {}

void ZRLocationChooseController::viewDidLoad() {
  SetVersion7BgColor();
  listTable_ = view()->add<GTableViewV2>(belowBar());
  listTable_->stepLength = 10;
  listTable_->setEmptyText(localized("TKN_NO_MATCHED_PLACE_TIP"), "general_nodata.png");
  addSearch();
  own(*listTable_);
  start(*listTable_);
  initBasicTitle(localized("TKN_LOCATION_TITLE"));
  initLeftButton();
}

void ZRLocationChooseController::addSearch() {
  searchB_ = kit::make<kit::SearchBar>(QRectF(0, 0, kit::screenWidth, 44));
  kit::TextField& field = searchB_->field();
  field.setPlaceholder(localized("TKN_LOCATION_CHOOSE"));
  searchB_->showCancelWhileTyping();
  searchB_->on_search = [this] {
    searchB_->field().resignFirstResponder();
    startAnew(*listTable_);
  };
  searchB_->on_cancel = [this] {
    searchB_->field().setText({});
    searchB_->field().resignFirstResponder();
  };
  listTable_->setHeader(searchB_);
}

void ZRLocationChooseController::placeChanged() {
  latstr_ = session().getLat();
  lonstr_ = session().getLon();
  isServersGuess_ = false;
}

ZRController::Job ZRLocationChooseController::ask(const Cursor& from, const QString&) {
  const QString offset = from.isFirst() ? "0" : QString::number(received_), keyword = searchB_->field().text();
  return [=, lat = latstr_, lon = lonstr_, fromQuarvo = QString(isServersGuess_ ? "true" : "false")] {
    if (keyword.isEmpty()) return ZRJsonCenter::vl_searchNearbyPOIs("10", offset, lat, lon, fromQuarvo);
    return ZRJsonCenter::vl_listNearbyAddressWithBackCount("10", keyword, offset, lat, lon, fromQuarvo);
  };
}

bool ZRLocationChooseController::isLast(const Page& page) const {
  const QString more = reply::text(page.data, "havenextpage");
  return more.isNull() ? listTable_->endOfTable() : more == "false";
}

/// A first page begins with where the user is, and the place chosen last time.
void ZRLocationChooseController::show(const Page& page) {
  if (reply::has(page.data, "lat") && reply::has(page.data, "lon")) {
    latstr_ = reply::text(page.data, "lat");
    lonstr_ = reply::text(page.data, "lon");
    isServersGuess_ = true;
  }
  const QJsonObject remembered = rememberedPlace();
  const QString rememberedId = reply::text(remembered, "poiid");
  const QJsonArray places = reply::list(page.data, "poiarray");
  if (!page.isFurther) received_ = 0;
  received_ += int(places.size());

  QJsonArray rows;
  const QString here = reply::text(page.data, "mylocation");
  if (!page.isFurther && !here.isNull()) rows << QJsonObject{{"address", here}};
  for (const QJsonValue place : places)
    if (rememberedId.isNull() || reply::text(place, "poiid") != rememberedId) rows << place;
  if (!page.isFurther && !remembered.isEmpty() && !rows.isEmpty()) rows.insert(1, remembered);

  if (!page.isFurther) listTable_->resetCell();
  for (const QJsonValue row : rows) {
    const QJsonObject place = row.toObject();
    if (place.size() == 1)
      listTable_->appendCell(std::make_shared<GFirstCheckCellData>(place));
    else
      listTable_->appendCell(std::make_shared<GCheckinCellData>(place, place == remembered));
  }
  listTable_->reloadCell();
}

void ZRLocationChooseController::didSelectRow(int row, PagedList&) {
  const QVariantMap place = listTable_->dataArray.at(size_t(row))->cellData.toVariantMap();
  searchB_->field().resignFirstResponder();
  preferences().setStringWithKey("YES", "locationMemory");
  if (row != 0) preferences().setPOIId(place);
  picked_(place);
  back();
}
