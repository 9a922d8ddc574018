#include "signup/zr_register_controller.h"

#include "core/utilities.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/open.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/code_picture.h"
#include "signup/form.h"

using kit::Keyboard;
using kit::localized;

void ZRRegisterController::viewDidLoad() {
  SetVersion7BgColor();
  signup::endTypingByTap(*view());
  auto card = view()->add<signup::FormCard>(kit::statusBand + 55);
  addFields(*card);
  card->on_done = [this] { rightClick(); };
  terms_ = view()->add<TermsBox>(card->frame().bottom() + 8);
  if (authcodeTF_) CodePicture::addTo(*view(), *card);
  initBasicTitle(localized("TKN_REGISTOR"));
  initLeftButton();
  initRightButton(localized("TKN_SUBMIT"));
}

void ZRRegisterController::addFields(signup::FormCard& card) {
  const bool isByPhone = regType_ == "phone";
  if (regType_ != "whitelist")
    userAccountTF_ = isByPhone ? card.addField({nullptr, "TKN_REGISTER_PHONE", Keyboard::Phone})
                               : card.addField({nullptr, "TKN_REGISTER_MAIL", Keyboard::Email});
  displayNameTF_ = card.addField({nullptr, "TKN_DISPLAY_NAME"});
  if (isByPhone) authcodeTF_ = card.addField({nullptr, "TKN_ENTERVERIFICATIONCODE"});
  if (regType_ != "email") return;
  passwordTF_ = card.addField({nullptr, "TKN_PW_INPUT", Keyboard::Text, true});
  retypePasswordTF_ = card.addField({nullptr, "TKN_CONFIRMPWD", Keyboard::Text, true});
}

bool ZRRegisterController::isFaultless() const {
  const QString name = text(displayNameTF_), account = text(userAccountTF_), password = text(passwordTF_);
  const bool isNamed = signup::isFaultless(
      {{!terms_->isAgreed(), "TKN_REGISTER_CHECKTERMS"},
       {name.isEmpty(), "TKN_REGISTER_FILLDISPLAYNAME"},
       {QString(name).replace('.', ' ').trimmed().isEmpty(), "TKN_REGISTER_DISPLAYNAMENOTWHITESPACE"},
       {!ZRUtilities::displayNameCheck(name), "TKN_REGISTER_INVALIDDISPLAYNAME"}});
  if (!isNamed || regType_ == "whitelist") return isNamed;
  if (regType_ == "phone")
    return signup::isFaultless({{account.isEmpty(), "TKN_REGISTER_FILLPHONE"},
                                {!ZRUtilities::phoneNumCheck(account), "TKN_REGISTER_INVALIDPHONENUMBER"}});
  return signup::isFaultless({{password.isEmpty(), "TKN_PWDNOTEMPTY"},
                              {account.isEmpty(), "TKN_ACCOUNTNOTEMPTY"},
                              {password != text(retypePasswordTF_), "TKN_NOTMATCH"},
                              {!ZRUtilities::emailCheck(account), "TKN_REGISTER_INVALIDMAILADDRESS"},
                              {!ZRUtilities::passwordCheck(password), "TKN_REGISTER_INVALIDPASSWORD"}});
}

void ZRRegisterController::rightClick() {
  kit::Window::main()->endEditing();
  if (isFaultless()) RegisterButtonAction();
}

void ZRRegisterController::RegisterButtonAction() {
  const ZRJsonCenter::Registration wanted{.password = text(passwordTF_),
                                          .email = text(userAccountTF_),
                                          .nickname = displayNameTF_->text(),
                                          .authcode = text(authcodeTF_),
                                          .phonenum = text(userAccountTF_)};
  screens::busy(
      *this, [wanted, kind = regType_] { return ZRJsonCenter::vl_registerUser(wanted, kind); },
      [this](const Reply& reply) { registered(reply); });
}

void ZRRegisterController::registered(const Reply& reply) {
  if (!reply.ok()) return screens::tellFailure(reply, "TKN_SIGNUPFAIL");
  const QJsonValue data = reply.data();
  const int error = regType_ == "phone" ? reply::integer(data, "err") : 0;
  if (!signup::isFaultless({{error == 1, "TKN_REGISTER_INVALIDPHONENUMBER"},
                            {error == 2, "TKN_REGISTER_INVALIDAUTHCODE"},
                            {error != 0, "TKN_UNKNOWN_ERROR"}}))
    return;

  const bool isGuest = regType_ == "whitelist";  // the server chooses account and password
  const QString account = isGuest ? reply::text(data, "user_name") : userAccountTF_->text();
  login::openOwnLogin(account, isGuest ? reply::text(data, "password") : text(passwordTF_));
  screens::showToast(regType_ == "phone" ? localized("TKN_REGISTER_CREATEPHONEACCOUNT")
                                         : localized("TKN_SHOWACCOUNTPWD").replace("%@", account));
}
