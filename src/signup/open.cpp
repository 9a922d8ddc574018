#include "signup/open.h"

#include "login/open.h"
#include "screens/open.h"
#include "signup/number_step.h"
#include "signup/picture_code_page.h"
#include "signup/profile_step.h"
#include "signup/select_server_controller.h"
#include "signup/zr_choose_interest_view_controller.h"
#include "signup/zr_fetch_password_controller.h"
#include "signup/zr_register_controller.h"

namespace signup {

void openSignUp() { screens::push(std::make_shared<NumberStep>()); }
void openRegister(const QString& kind) { screens::push(std::make_shared<ZRRegisterController>(kind)); }
void openFetchPassword(const QString& kind) {
  screens::push(std::make_shared<ZRFetchPasswordController>(kind == "phone"));
}
void finishProfile(const UnfinishedLogin& login) { screens::push(std::make_shared<ProfileStep>(login)); }

void chooseInterest(const QJsonObject& loginData) {
  const QJsonArray interests = reply::list(loginData, "interest_list");
  if (interests.isEmpty()) return login::openFirstFollows();
  screens::push(std::make_shared<ZRChooseInterestViewController>(interests));
}

void askForCode(std::function<void(const QString&)> typed) {
  screens::push(std::make_shared<PictureCodePage>(std::move(typed)));
}

void openServerChooser() { screens::push(std::make_shared<SelectServerController>()); }

}  // namespace signup
