#include "login/choices.h"

#include "kit/text_table.h"
#include "login/services.h"
#include "screens/custom_alert_view.h"
#include "signup/open.h"

namespace login {
namespace {

void ask(const char* title, const char* byMail, const char* byPhone, void (*open)(const QString& kind)) {
  const kit::ActionSheet::Buttons buttons{
      kit::localized("TKN_CANCEL"), {}, {kit::localized(byMail), kit::localized(byPhone)}};
  auto sheet = std::make_shared<CustomActionSheet>(kit::localized(title), buttons);
  sheet->on_dismiss = [open](int button) {
    if (button == 0) open("email");
    if (button == 1) open("phone");
  };
  sheet->show();
}

}  // namespace

void askHowToRecover() {
  ask("TKN_LOGIN_RETRIEVEPWD", "TKN_LOGIN_MAILADDR", "TKN_LOGIN_PHONENUM", signup::openFetchPassword);
}

void askHowToSignUp() {
  if (kit::isEnglish()) return signup::openRegister("email");
  ask("TKN_QUARVOUSERLOGIN", "TKN_SIGNUPBYEMAIL", "TKN_SIGNUPBYPHONE", signup::openRegister);
}

}  // namespace login
