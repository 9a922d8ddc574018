#include "invite/zr_upload_phone_view_controller.h"

#include "core/preference_manager.h"
#include "invite/friends_elsewhere.h"
#include "kit/text_table.h"
#include "protocol/people.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

constexpr int mostDigits = 20;

void ZRUploadPhoneViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_MORE_ENTER_PHONENUM"));
  initLeftButton();
  const QString text = localized("TKN_MORE_PHONENUM_ALERT");
  const double high = kit::textSize(text, kit::font(14), {300, 1000}).height();
  auto why = view()->add<kit::Label>(QRectF(10, 74, 300, high), text, kit::font(14), kit::look::secondText);
  why->setLines(0);
  why->setAlignment(Qt::AlignHCenter);
  buildField(74 + high + 10);
}

void ZRUploadPhoneViewController::buildField(double y) {
  screens::buildImage2(*view(), Picture::named("regist_input_back.png"), {10, y, 300, 46});
  field_ = view()->add<kit::TextField>(QRectF(19, y + 10, 282, 26));
  field_->setFont(kit::font(14));
  field_->setColor(kit::look::secondText);
  field_->setKeyboard(kit::Keyboard::Phone);
  field_->setPlaceholder(localized("TKN_MORE_PHONENUM_PLACEHOLDER"));
  field_->may_change = [this](int, int length, const QString& by) {
    return field_->text().size() - length + by.size() <= mostDigits;
  };
  field_->on_return = [this] { doFinish(); };
  field_->becomeFirstResponder();

  screens::buildMainButton(*view(), {10, y + 59, 300, 44}, "TKN_CONTACTS_PHONE_FINISH", [this] { doFinish(); });
}

void ZRUploadPhoneViewController::doFinish() {
  field_->resignFirstResponder();
  const auto upload = [phone = field_->text().trimmed()] {
    return ZRJsonCenter::vl_uploadUserContacts(
        {{"request", invite::getContacts()}, {"phone", phone}, {"type", "1"}});
  };
  screens::change(*this, upload, [this](const Reply& reply) { answered(reply); });
}

void ZRUploadPhoneViewController::answered(const Reply& reply) {
  if (!reply.ok() || !reply::flag(reply.data(), "success")) return screens::tellFailure(reply);
  preferences().setStringWithKey("1", "uploadContact");
  back();
}

void ZRUploadPhoneViewController::back() {
  const auto left = on_leave_;
  ZRController::back();
  if (left) left();
}
