#include "settings/zr_choose_back_view_controller.h"

#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "protocol/profile.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/try_again.h"

namespace {

constexpr double tile = 98, pitch = 104, margin = 7;

/// The user may be anywhere by the time that the server has answered.
void uploadBg(const QString& number) {
  session().upBGstatus = 1;
  const auto send = [number] {
    const Reply reply = ZRJsonCenter::vl_uploadUserLocationBackGround(number);
    if (!reply.ok() && !account::isPast()) ImageFileManager::sharedImageFileManager().clearBGImage();
    return reply;
  };
  account::work(send, [](const Reply& reply) {
    session().upBGstatus = 0;
    if (!reply.ok()) return screens::tellFailure(reply);
    const QString url = reply::text(reply.data(), "original_background_url");
    if (url.isEmpty()) return;
    preferences().setMeHeadBG(url);
    ownNews().tell({.backgroundUrl = url});
  });
}

}  // namespace

void ZRChooseBackViewController::viewDidLoad() {
  SetVersion7BgColor();
  mainView_ = view()->add<kit::ScrollView>(belowBar());
  initBasicTitle(kit::localized("TKN_PERSONAL_BACKIMAGE"));
  initLeftButton();
  load();
}

void ZRChooseBackViewController::load() {
  addHUDWithoutBlock();
  getContent();
}

ZRController::Job ZRChooseBackViewController::getDataFromWeb(const QJsonObject&) {
  return ZRJsonCenter::vl_getPersonal_Back_Image;
}

bool ZRChooseBackViewController::dataLoadFinished(const Reply& reply, const QJsonObject&) {
  removeHUD();
  const QJsonArray backgrounds = reply::list(reply.data(), "list");
  if (!reply.ok() || backgrounds.isEmpty()) {
    screens::offerToTryAgain(*this, reply, [this] { load(); });
    return false;
  }
  int place = 0;
  for (const QJsonValue background : backgrounds) addTile(background.toObject(), place++);
  return false;
}

void ZRChooseBackViewController::addTile(const QJsonObject& background, int place) {
  const QRectF frame(margin + pitch * (place % 3), margin + pitch * (place / 3), tile, tile);
  mainView_->add<GImageView>(frame)->loadImage(reply::text(background, "preview_image"),
                                               kit::Picture::named("default_square_cell_rect.png"));
  mainView_->add<kit::Button>(frame, [this, number = reply::text(background, "number")] { clikeImage(number); });
  mainView_->setContentSize({kit::screenWidth, frame.bottom() + margin});
}

void ZRChooseBackViewController::clikeImage(const QString& number) {
  back();
  uploadBg(number);
}
