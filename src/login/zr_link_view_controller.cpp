#include "login/zr_link_view_controller.h"

#include "core/cached_lists.h"
#include "core/session_info.h"
#include "kit/image_view.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/account_form.h"
#include "login/services.h"
#include "login/sign_in.h"
#include "login/web_bridge.h"
#include "people/open.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

namespace {

/// Some services ask for their own account by name.
std::pair<QString, QString> hints(const QString& service) {
  static const QMap<QString, std::pair<const char*, const char*>> own{
      {"sina", {"TKN_SINAACCOUNT", "TKN_SINAPWD"}},
      {"sohu", {"TKN_SOHUACCOUNT", "TKN_SOHUPWD"}},
      {"163", {"TKN_163ACCOUNT", "TKN_163PWD"}},
  };
  const auto [account, password] = own.value(service, {"TKN_OTHERLOGIN_ACCOUNT", "TKN_OTHERLOGIN_PASSWD"});
  return {localized(account), localized(password)};
}

}  // namespace

void ZRLinkViewController::viewDidLoad() {
  SetVersion7BgColor();
  const auto page = login::service(link_.service).linkPage;
  if (page)
    login::showWebPage(*this, link_.service, page().replace("%@", session().userID()),
                       [this](const QUrl& url) { return mayLoad(url); });
  else
    buildForm();
  initBasicTitle(link_.name);
  initLeftButton();
  if (!page) nameButton();
}

void ZRLinkViewController::back() {
  const auto self = shared_from_this();
  ZRController::back();
  report();
}

void ZRLinkViewController::report() {
  if (auto opener = linkDelegate_.lock()) opener->linkDone(link_.isOn, link_.service);
}

// The web page

bool ZRLinkViewController::mayLoad(const QUrl& url) {
  const auto end = login::webEnd(url);
  if (!end || !end->isLinked || !isAppeared()) return true;  // told once: then the page is on its way out
  link_.isOn = true;
  lists::setLinked(link_.service, true);
  back();
  if (link_.isShareLink) shell::shareAsynchronismLink(link_.service, link_.isNewInvite ? "3" : "1");
  return true;
}

// The form

void ZRLinkViewController::buildForm() {
  auto ground = view()->add<kit::ScrollView>(belowBar());
  const kit::Picture logo = kit::Picture::named(login::service(link_.service).large);
  ground->add<kit::ImageView>(QRectF(20, 20, 30, 30), logo);
  ground->add<kit::Label>(QRectF(60, 20, 240, 30), link_.name, kit::font(17));
  const auto [account, password] = hints(link_.service);
  form_ = ground->add<login::AccountForm>(65, account, password);
  form_->on_done = [this] { rightClick(); };
  auto about = ground->add<kit::Label>(QRectF(20, 155, 280, 40), localized("TKN_CONNECT_DESC"), kit::font(12),
                                       kit::look::secondText);
  about->setLines(2);
  form_->account->becomeFirstResponder();
}

void ZRLinkViewController::nameButton() {
  if (connect_) connect_->removeFromSuperview();
  connect_ = getRightBtnOnlyWithTitle(localized(link_.isOn ? "TKN_DISCONNECT" : "TKN_CONNECT"));
}

void ZRLinkViewController::rightClick() {
  kit::Window::main()->endEditing();
  const QString account = form_->account->text(), password = form_->password->text();
  const bool connects = !link_.isOn;
  if (!connects && (account.isEmpty() || password.isEmpty())) {
    screens::showToast(localized("TKN_APPLICATION_FILLUSERNAMEPWD"));
    return report();
  }
  if (connects && !login::isFilledIn(account, password)) return report();

  const auto ask = [=, service = link_.service] {
    return ZRJsonCenter::vl_setLinkOtherBlogWithType(connects ? "connect" : "disconnect", service, account,
                                                     password);
  };
  screens::busy(*this, ask, [this, connects](const Reply& reply) { answered(reply, connects); });
}

void ZRLinkViewController::answered(const Reply& reply, bool connects) {
  const char* done = connects ? "TKN_LINKBLOG_SUCCESS" : "TKN_UNLINKBLOG_SUCCESS";
  reply.ok() ? screens::showToast(localized(done)) : screens::tellFailure(reply, "TKN_UNKNOWN_ERROR");
  if (!reply.ok()) return report();

  link_.isOn = connects;
  lists::setLinked(link_.service, connects);
  if (!link_.isNewInvite) {
    back();
    if (connects && link_.isShareLink) shell::shareAsynchronismLink(link_.service, "1");
    return;
  }
  nameButton();
  report();
  if (connects) people::openFriendsOnService(link_.service, link_.name);
}
