#include "login/choices.h"

#include "kit/text_table.h"
#include "login/services.h"
#include "screens/questions.h"
#include "signup/open.h"

namespace login {
namespace {

void ask(const char* title, const char* byMail, const char* byPhone, void (*open)(const QString& kind)) {
  screens::choose(kit::localized(title), {{kit::localized(byMail), [open] { open("email"); }},
                                          {kit::localized(byPhone), [open] { open("phone"); }}});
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
