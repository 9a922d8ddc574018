#include "signup/number_step.h"

#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/code_step.h"
#include "signup/form.h"
#include "signup/mail_step.h"
#include "signup/other_ways.h"

using kit::localized;

void NumberStep::build() {
  auto card = view()->add<signup::FormCard>(barBottom + 11);
  number_ = card->addField({nullptr, "TKN_REGISTER_PHONE_PLACEHOLDER", kit::Keyboard::Phone});
  auto country = std::make_shared<kit::Label>(QRectF(0, 0, 44, 46), "+86", kit::font(16));
  number_->setLeftView(country);
  card->on_done = [this] { action_next(); };
  signup::addMainButton(*view(), barBottom + 69, "TKN_REGISTER_VEFIRY_PHONE", [this] { action_next(); });
  terms_ = view()->add<TermsBox>(barBottom + 120);
  auto others = view()->add<OtherWays>(barBottom + 172);
  const double below = others->frame().bottom() + 16;
  const double width = ZRUtilities::getTxtLength(localized("TKN_REGISTER_TIP_MAIL"), 12, 0);
  view()->add<kit::Label>(QRectF(12, below, width, 30), localized("TKN_REGISTER_TIP_MAIL"), kit::font(12),
                          kit::look::secondText);
  signup::addLink(*view(), {12 + width, below}, "TKN_REGISTER_GO2MAIL",
                  [] { screens::push(std::make_shared<MailStep>()); });
}

void NumberStep::action_next() {
  kit::Window::main()->endEditing();
  const QString number = number_->text().trimmed();
  if (!signup::isFaultless({{!terms_->isAgreed(), "TKN_REGISTER_TIP_AGREE_XIEYI"},
                            {!ZRUtilities::chinaPhoneNumCheck(number), "TKN_REGISTER_PHONE_FORMAT"}}))
    return;
  if (goOnWith({.reqtype = "phone", .phoneNumber = number})) return;
  screens::showQuestion({kit::Picture::named("popUserRegist.png"), number, localized("TKN_REGISTER_SEND_PHONE"),
                         localized("TKN_CANCEL"), localized("TKN_OK")},
                        kit::guard(this, [this, number](int button) {
                          if (button == 1) askForCode(number);
                        }));
}

void NumberStep::askForCode(const QString& number) {
  screens::busy(
      *this, [number] { return ZRJsonCenter::vl_v2_security_getcode(number); },
      [number](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        screens::push(std::make_shared<CodeStep>(number, reply.message()));
      });
}
