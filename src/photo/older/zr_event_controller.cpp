#include "photo/older/zr_event_controller.h"

#include "core/preference_manager.h"
#include "kit/text_table.h"
#include "login/older/open.h"
#include "login/open.h"
#include "photo/older/older_words.h"
#include "protocol/posts.h"
#include "screens/open.h"
#include "shell/open.h"

ZREventController::ZREventController(const QString& placeid, const QStringList& idarray) {
  placeId = placeid;
  for (const QString& id : idarray) placeData.append(QJsonObject{{"id", id}});
}

void ZREventController::addBar() {
  initBasicTitle(kit::localized("TKN_PHOTO_DETAIL"));
  initLeftButton();
  initRightButton({}, kit::Picture::named("search_home.png"));
  if (!preferences().getAutoLogin()) addBelow(login::makeVisitorBar());
}

void ZREventController::rightClick() {
  if (preferences().getAutoLogin()) return shell::go2EventHomeViewController();
  if (kit::Navigation* stack = screens::navController()) stack->popToRoot(false);
}

ZRController::Job ZREventController::askDetail(const QString& id) const {
  return [id] { return ZRJsonCenter::vl_eventDetailWithEventID(id, "10", "0"); };
}

ZREvent2Controller::Detail ZREventController::readDetail(const QJsonValue& data) const {
  return {photo::inNewWords(data), Near{reply::list(data, "place_list"), reply::list(data, "people_list")}};
}
