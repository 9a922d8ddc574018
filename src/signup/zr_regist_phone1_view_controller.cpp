#include "signup/zr_regist_phone1_view_controller.h"

#include "core/preference_manager.h"
#include "core/utilities.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/form.h"
#include "signup/profile_step.h"

using signup::NewAccount;

static const QString begun = "BegunSignUps";  // session ids by account

void ZRRegistPhone1ViewController::viewDidLoad() {
  SetVersion7BgColor();
  signup::endTypingByTap(*view());
  build();
  initBasicTitle(kit::localized("TKN_REGISTOR_NEW"));
  initLeftButton();
}

void ZRRegistPhone1ViewController::RegisterButtonAction(const NewAccount& wanted, const QString& code) {
  if (goOnWith(wanted)) return;
  const auto ask = [wanted, code] {
    return ZRJsonCenter::vl_v2_user_register(wanted.phoneNumber, wanted.reqtype, wanted.l_passWord, code);
  };
  screens::busy(*this, ask, [wanted](const Reply& reply) { registered(wanted, reply); });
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
  QVariantMap all = preferences().getValue(begun).toMap();
  all[account.phoneNumber] = account.l_sid;
  preferences().setStringWithKey(all, begun);
  screens::push(std::make_shared<ProfileStep>(account));
}

bool ZRRegistPhone1ViewController::goOnWith(NewAccount account) {
  account.l_sid = preferences().getValue(begun).toMap().value(account.phoneNumber).toString();
  if (account.l_sid.isEmpty()) return false;
  screens::push(std::make_shared<ProfileStep>(account));
  return true;
}

void ZRRegistPhone1ViewController::forgetBegun(const QString& account) {
  QVariantMap all = preferences().getValue(begun).toMap();
  if (all.remove(account) > 0) preferences().setStringWithKey(all, begun);
}
