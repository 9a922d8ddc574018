#include "signup/zr_regist_phone1_view_controller.h"

#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/form.h"
#include "signup/profile_step.h"

using signup::NewAccount;

void ZRRegistPhone1ViewController::viewDidLoad() {
  SetVersion7BgColor();
  signup::endTypingByTap(*view());
  build();
  initBasicTitle(kit::localized("TKN_REGISTOR_NEW"));
  initLeftButton();
}

void ZRRegistPhone1ViewController::RegisterButtonAction(const NewAccount& wanted, const QString& code) {
  if (!made_.l_sid.isEmpty() && made_.phoneNumber == wanted.phoneNumber && made_.l_passWord == wanted.l_passWord)
    return screens::push(std::make_shared<ProfileStep>(made_));
  const auto ask = [wanted, code] {
    return ZRJsonCenter::vl_v2_user_register(wanted.phoneNumber, wanted.reqtype, wanted.l_passWord, code);
  };
  screens::busy(*this, ask, [this, wanted](const Reply& reply) { registered(wanted, reply); });
}

void ZRRegistPhone1ViewController::registered(NewAccount account, const Reply& reply) {
  if (!reply.ok()) return screens::tellFailure(reply, "TKN_SIGNUPFAIL");
  account.l_sid = reply::text(reply.data(), "sid");
  const int error = account.reqtype == "phone" ? reply::integer(reply.data(), "err") : 0;
  const bool isMade = error == 0 && !account.l_sid.isEmpty();
  if (!signup::isFaultless({{error == 1, "TKN_REGISTER_INVALIDPHONENUMBER"},
                            {error == 2, "TKN_REGISTER_INVALIDAUTHCODE"},
                            {!isMade, "TKN_UNKNOWN_ERROR"}}))
    return;
  // The photograph that the profile asks for is sent under it.
  if (session().userID().isNull()) session().sessionID = account.l_sid;
  made_ = account;
  screens::push(std::make_shared<ProfileStep>(account));
}
