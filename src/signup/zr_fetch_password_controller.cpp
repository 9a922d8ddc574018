#include "signup/zr_fetch_password_controller.h"

#include "core/utilities.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/code_picture.h"
#include "signup/form.h"

using kit::localized;

void ZRFetchPasswordController::viewDidLoad() {
  SetVersion7BgColor();
  signup::endTypingByTap(*view());

  auto card = view()->add<signup::FormCard>(kit::statusBand + 56);
  genericTextField_ = isByPhone_ ? card->addField({nullptr, "TKN_ENTERPHONENUM", kit::Keyboard::Phone})
                                 : card->addField({nullptr, "TKN_EMAILINPUT_TIP", kit::Keyboard::Email});
  if (isByPhone_) {
    authcodeTextField_ = card->addField({nullptr, "TKN_ENTERVERIFICATIONCODE"});
    CodePicture::addTo(*view(), *card);
  }
  card->on_done = [this] { rightClick(); };

  const QString text = localized(isByPhone_ ? "TKN_RETRIEVEPWDBYPHONEDESC" : "TKN_GETPWDBYEMAILDESC");
  const QSizeF size = kit::textSize(text, kit::font(14), {270, 100});
  const QRectF place(25, card->frame().bottom() + (isByPhone_ ? 44 : 14), 270, size.height());
  auto about = view()->add<kit::Label>(place, text, kit::font(14), kit::look::secondText);
  about->setLines(0);
  about->setAlignment(Qt::AlignHCenter);

  initBasicTitle(localized("TKN_SEAK_PASSWORD"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_SEND"))->takesReturn = true;
  genericTextField_->becomeFirstResponder();
}

void ZRFetchPasswordController::rightClick() {
  const QString typed = genericTextField_->text().trimmed();
  isByPhone_ ? askByPhone(typed, authcodeTextField_->text().trimmed()) : askByEmail(typed);
}

void ZRFetchPasswordController::askByEmail(const QString& address) {
  if (!signup::isFaultless({{!ZRUtilities::emailCheck(address), "TKN_LOGIN_INVALIDMAIL"}})) return;
  screens::busy(
      *this, [address] { return ZRJsonCenter::vl_fetchPasswordByEmail(address); },
      [this](const Reply& reply) {
        const bool isSent = reply::text(reply.data(), "emailsend") == "SUCCESS";
        isSent ? succeed(reply, "TKN_LOGIN_SENDSUCCESS") : screens::tellFailure(reply, "TKN_LOGIN_CHECKMAIL");
      });
}

void ZRFetchPasswordController::askByPhone(const QString& number, const QString& code) {
  if (!signup::isFaultless({{!ZRUtilities::chinaPhoneNumCheck(number), "TKN_REGISTER_INVALIDPHONENUMBER"},
                            {code.isEmpty(), "TKN_CAPT_NULL"}}))
    return;
  screens::busy(
      *this, [number, code] { return ZRJsonCenter::vl_fetchPasswordByPhone(number, code); },
      [this](const Reply& reply) {
        const int error = reply::integer(reply.data(), "err", reply.ok() ? 0 : -1);
        if (error == 0 && (reply.ok() || reply.message().isNull())) return succeed(reply, "TKN_LOGIN_SMSSUCCESS");
        screens::tellFailure(reply, !reply.arrived ? "TKN_LOGIN_CHECKNETWORK"
                                    : error == 1   ? "TKN_REGISTER_INVALIDPHONENUMBER"
                                    : error == 2   ? "TKN_REGISTER_INVALIDAUTHCODE"
                                                   : "TKN_UNKNOWN_ERROR");
      });
}

void ZRFetchPasswordController::succeed(const Reply& reply, const char* text) {
  back();
  if (reply.message().isEmpty()) return screens::showToast(localized(text));
  screens::showAlert({}, reply.message(), localized("TKN_OK"));  // it may tell the password: that stays
}
