#include "signup/code_step.h"

#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/form.h"

using kit::localized;

constexpr double retryAfter = 30;  // seconds that a message may take

void CodeStep::build() {
  auto card = view()->add<signup::FormCard>(barBottom + 11);
  code_ = card->addField({nullptr, "TKN_ENTERVERIFICATIONCODE", kit::Keyboard::Phone});
  card->on_done = [this] { action_next(); };
  signup::addMainButton(*view(), barBottom + 69, "TKN_NEXT", [this] { action_next(); });

  const QString text =
      told_.isEmpty() ? localized("TKN_REGISTER_DESC_RETRY_AUTHCODE").replace("%@", phoneNumber_) : told_;
  const double height = kit::textSize(text, kit::font(14), {260, 80}).height();
  auto about = view()->add<kit::Label>(QRectF(30, barBottom + 137, 260, height), text, kit::font(14),
                                       kit::look::secondText);
  about->setLines(0);
  about->setAlignment(Qt::AlignHCenter);
  retry_ = view()->add<kit::Button>(QRectF(70, about->frame().bottom() + 16, 180, 44),
                                    [this] { action_retryAuthCode(); });
  retry_->setTitle(localized("TKN_REGISTER_RETRY_AUtHCODE"));
  retry_->setTitleColor(kit::look::accent);
  retry_->setTitleColor(kit::look::hint, kit::Button::State::Disabled);
  retry_->setBackgroundImage(kit::Picture::named("register_sendBtn_again.png"));
}

void CodeStep::action_next() {
  kit::Window::main()->endEditing();
  const QString code = code_->text().trimmed();
  if (signup::isFaultless({{code.isEmpty(), "TKN_REGISTER_NoAuthcode"}}))
    RegisterButtonAction({.reqtype = "phone", .phoneNumber = phoneNumber_}, code);
}

void CodeStep::action_retryAuthCode() {
  retry_->setEnabled(false);
  screens::busy(
      *this, [phone = phoneNumber_] { return ZRJsonCenter::vl_v2_security_getcode(phone); },
      [this](const Reply& reply) {
        if (reply.ok()) {
          kit::after(retryAfter, kit::guard(this, [this] { retry_->setEnabled(true); }));
          return;
        }
        retry_->setEnabled(true);
        screens::tellFailure(reply);
      });
}
