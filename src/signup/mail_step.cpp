#include "signup/mail_step.h"

#include "core/utilities.h"
#include "kit/window.h"
#include "signup/form.h"
#include "signup/other_ways.h"

void MailStep::build() {
  auto card = view()->add<signup::FormCard>(barBottom + 11);
  address_ = card->addField({"TKN_REGISTER_MAIL_ADDRES", "TKN_REGISTER_MAIL_ADDRES_PH", kit::Keyboard::Email});
  password_ =
      card->addField({"TKN_REGISTER_LOGIN_PASSW", "TKN_REGISTER_PASSWORD_PLACEHOLD", kit::Keyboard::Text, true});
  again_ = card->addField(
      {"TKN_REGISTER_LOGIN_PASSWAGAIN", "TKN_REGISTER_PASSWORD_AGAIN_PH", kit::Keyboard::Text, true});
  card->on_done = [this] { action_next(); };
  signup::addMainButton(*view(), barBottom + 161, "TKN_REGISTER_COMMIT", [this] { action_next(); });
  terms_ = view()->add<TermsBox>(barBottom + 212);
  view()->add<OtherWays>(barBottom + 264);
}

void MailStep::action_next() {
  kit::Window::main()->endEditing();
  const QString address = address_->text().trimmed(), password = password_->text();
  if (signup::isFaultless({{!terms_->isAgreed(), "TKN_REGISTER_CHECKTERMS"},
                           {address.isEmpty(), "TKN_ACCOUNTNOTEMPTY"},
                           {password.isEmpty(), "TKN_PWDNOTEMPTY"},
                           {password != again_->text(), "TKN_NOTMATCH"},
                           {!ZRUtilities::emailCheck(address), "TKN_REGISTER_INVALIDMAILADDRESS"},
                           {!ZRUtilities::passwordCheck(password), "TKN_REGISTER_INVALIDPASSWORD"}}))
    RegisterButtonAction({.reqtype = "email", .phoneNumber = address, .l_passWord = password});
}
