#include "login/service_chooser.h"

#include "kit/self.h"
#include "kit/tasks.h"
#include "login/services.h"
#include "login/zr_login_other_view_controller.h"
#include "login/zr_login_sina_view_controller.h"
#include "screens/open.h"
#include "shell/open.h"

void ServiceChooser::loginByThirdPartyWithMark(const QString& service, bool shareWithFriends) {
  if (service == login::microblog) {
    auto page = std::make_shared<ZRLoginSinaViewController>();
    page->isSendShare = shareWithFriends;
    return screens::push(page);
  }
  auto page = std::make_shared<ZRLoginOtherViewController>(service);
  page->actionDelegate = kit::self(this);
  page->isShareLink = shareWithFriends;
  screens::push(page);
}

/// The network's own account leads to the main screens by itself, as signing up does.
void ServiceChooser::actionViewTerminated(const ActionResult& result, const QJsonObject& reply) {
  const bool isOutside = result.kind != login::ownPage && *login::service(result.kind).key;
  if (isOutside) kit::onMain([reply] { shell::loadViewAfterLogin(reply); });
}
