#include "posting/zr_new_forward_controller.h"

#include <QSet>

#include "core/account.h"
#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/image_view.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "posting/caption_editor.h"
#include "posting/share_targets.h"
#include "posting/unsent.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;
using kit::Picture;

/// The posts that are being passed on. What was written with them may still arrive.
static QSet<QString>& underWay() {
  static account::OfUser<QSet<QString>> posts;
  return posts.value;
}

void ZRNewForwardController::viewDidLoad() {
  SetVersion7BgColor();
  constexpr double gap = 17;
  mainView_ = view()->add<kit::ScrollView>(belowBar());
  mainView_->setIndicators(false);
  const QString tips = preferences().getForwardImageViewTips();
  comment_ = mainView_->add<CaptionEditor>(tips.isEmpty() ? localized("TKN_TODAY_GOOD") : tips);
  comment_->setFrame({0, 7, comment_->width(), comment_->height()});
  if (!underWay().contains(post_.placeId)) {
    const auto before = UnsentForward::of(session().userID(), post_.placeId);
    comment_->setText(before.comment);
    sendCmt_ = before.isComment;
  }
  addCommentSwitch();
  shares_ = mainView_->add<ShareTargets>([this] { shareWithMessenger(); });
  shares_->setFrame({0, comment_->frame().bottom() + gap, shares_->width(), shares_->height()});
  mainView_->setContentSize({kit::screenWidth, shares_->frame().bottom() + gap});
  keyboard_ = kit::Window::main()->onKeyboard([this](double height, double seconds) {
    kit::animate(seconds, [&] { mainView_->setInsets({0, 0, 0, height}); });
  });
  initBasicTitle(localized("TKN_SHARE_PIC"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_SENDFEEDBACK"))->takesReturn = true;
}

void ZRNewForwardController::addCommentSwitch() {
  constexpr double top = CaptionEditor::toolsTop;
  comment_->add<kit::ImageView>(QRectF(90, top + 1, 1, 26), Picture::named("share_line.png"));
  auto check = comment_->add<kit::ImageView>(QRectF(101, top + 5, 17, 17));
  const auto show = [this, check = check.get()] {
    check->setImage(Picture::named(sendCmt_ ? "regist_blue_gou.png" : "regist_gray_gou.png"));
  };
  show();
  auto button = comment_->add<kit::Button>(QRectF(94, top - 6, 176, 38), [this, show] {
    sendCmt_ = !sendCmt_;
    show();
  });
  button->setTitle(localized("TKN_EV_FORWARDCMT"));
  button->setTitleColor(kit::look::secondText);
  button->setFont(kit::font(12));
  button->setTitleInsets({31, 0, 0, 0});
  button->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
}

void ZRNewForwardController::rightClick() {
  if (!comment_->maySend()) return;
  const QStringList services = shares_->chosen();
  if (!services.isEmpty()) return addNewEvent(services);
  comment_->rest();
  screens::showToast(localized("TKN_FORWARD_ERROR"));
}

void ZRNewForwardController::addNewEvent(const QStringList& services) {
  QJsonObject data{{"connect_list", QJsonArray::fromStringList(services)},
                   {"placeid", post_.placeId},
                   {"comment", comment_->text()},
                   {"uid", session().userID()},
                   {"lat", session().getLat()},
                   {"lon", session().getLon()},
                   {"fromquarvo", session().gpsStatus() == 0 ? "true" : "false"}};
  if (sendCmt_) data["is_comment"] = "true";
  UnsentForward{comment_->text(), sendCmt_}.keep(session().userID(), post_.placeId);
  underWay().insert(post_.placeId);
  back();
  shell::asynchronousOperationStatusBar(shell::Strip::Sending, localized("TKN_FORWARDING"));
  const auto ended = [user = session().userID(), id = post_.placeId](bool isSent) {
    underWay().remove(id);
    if (isSent) UnsentForward().keep(user, id);
  };
  shell::sendReqSyn({shell::Send::Forward, data, post_.placeId, post_.screen, ended});
}

/// With the photograph as it was downloaded for the post.
void ZRNewForwardController::shareWithMessenger() {
  screens::work(
      *this,
      [url = post_.picture] {
        ImageNetManager& cache = ImageNetManager::sharedImageNetManager();
        const Picture large = cache.getImageFromCache(url);
        const Picture found = large.isNull() ? cache.getImageFromCacheAll(url) : large;
        return found.isNull() ? found : ZRUtilities::resizeImage(found, {150, 150});
      },
      [this](const Picture& thumbnail) {
        if (thumbnail.isNull()) return screens::showToast(localized("TKN_SHARE_WEIXIN_NOIMAGE"));
        shell::sendImageContentToWeb(thumbnail, post_.text, post_.text, post_.shortLink);
      });
}
