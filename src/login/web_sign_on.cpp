#include "login/web_sign_on.h"

#include <QUrlQuery>

#include "login/services.h"
#include "login/web_bridge.h"
#include "screens/open.h"
#include "screens/zr_controller.h"

namespace login {
namespace {

using Login = kit::outside::Microblog::Login;

/// Shows the page until it ends at the address that it was told to end at.
class SignOnPage : public ZRController {
 public:
  SignOnPage(const QUrl& redirect, std::function<void(const Login*)> done)
      : redirect_(redirect), done_(std::move(done)) {}

  void back() override { finish(nullptr); }

 protected:
  void viewDidLoad() override {
    SetVersion7BgColor();
    showWebPage(*this, microblog, redirect_.resolved(QUrl("index.php?en=sina2&action=authlogin")),
                [this](const QUrl& url) { return mayLoad(url); });
    initBasicTitle(nameOf(microblog));
    initLeftButton();
  }

 private:
  bool mayLoad(const QUrl& url) {
    if (url.adjusted(QUrl::RemoveQuery | QUrl::RemoveFragment) != redirect_) return true;
    const QUrlQuery answer(url);
    const auto text = [&](const char* key) { return answer.queryItemValue(key, QUrl::FullyDecoded); };
    const Login login{text("uid"), text("access_token"), text("refresh_token"), text("expires_in").toDouble()};
    finish(login.userId.isEmpty() || login.token.isEmpty() ? nullptr : &login);
    return false;
  }

  void finish(const Login* login) {
    const auto done = std::exchange(done_, nullptr);
    if (!done) return;
    dismiss();
    done(login);
  }

  const QUrl redirect_;
  std::function<void(const Login*)> done_;
};

}  // namespace

void WebSignOn::login(const QUrl& redirect, std::function<void(const Login*)> done) {
  screens::navController()->present(std::make_shared<SignOnPage>(redirect, std::move(done)));
}

kit::outside::Microblog& signOn() {
  static WebSignOn web;
  auto& app = kit::outside::microblog();
  return app.isInstalled() ? app : web;
}

}  // namespace login
