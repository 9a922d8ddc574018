#include "settings/zr_feedback_view_controller.h"

#include <QSysInfo>

#include "core/strings.h"
#include "kit/device.h"
#include "kit/image_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"

using core::getStringNumber;
using kit::localized;

namespace {

constexpr int allowance = 300;

QString beginning() {
  return QString("#%1#  %2 : %3    OS : %4 @%5 ")
      .arg(localized("TKN_FEEDBACK_PROMPT"), localized("TKN_FEEDBACK_VERSION"), kit::device().appVersion,
           QSysInfo::prettyProductName(), localized("TKN_COMMENT_PROMPT"));
}

}  // namespace

void ZRFeedbackViewController::viewDidLoad() {
  SetVersion7BgColor();
  view()->add<kit::ImageView>(QRectF(0, 76, 320, 115), kit::Picture::named("share_textbg_ios7.png"));
  feedbackTV_ = view()->add<kit::TextView>(QRectF(10, 83, 300, 80));
  feedbackTV_->setFont(kit::font(14));
  feedbackTV_->setColor(kit::look::secondText);
  feedbackTV_->setText(beginning());
  feedbackTV_->may_change = [this](int, int length, const QString& by) { return mayChange(length, by); };
  feedbackTV_->on_change = [this] { textDidChange(); };
  feedbackTV_->on_return = [this] { feedbackTV_->resignFirstResponder(); };
  charNumL_ = view()->add<kit::Label>(QRectF(270, 163, 40, 21), QString(), kit::font(14), kit::look::hint);
  charNumL_->setAlignment(Qt::AlignHCenter);
  textDidChange();
  initBasicTitle(localized("TKN_MORE_FEEDBACK"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_SENDFEEDBACK11"))->takesReturn = true;
  feedbackTV_->select({int(feedbackTV_->text().size()), 0});
  feedbackTV_->becomeFirstResponder();
}

bool ZRFeedbackViewController::mayChange(int length, const QString& by) const {
  const int units = getStringNumber(by);
  return getStringNumber(feedbackTV_->text()) + units - length <= allowance || units < length;
}

void ZRFeedbackViewController::textDidChange() {
  charNumL_->setText(QString::number(std::max(0, allowance - getStringNumber(feedbackTV_->text()))));
}

void ZRFeedbackViewController::ok() {
  feedbackTV_->resignFirstResponder();
  const QString text = feedbackTV_->text();
  if (text.isEmpty()) return screens::showToast(localized("TKN_MSGCOMPOSE_TIP"));
  screens::change(
      *this, [text] { return ZRJsonCenter::vl_feedback(text); },
      [this](const Reply& reply) {
        if (!reply.ok() || reply::text(reply.data(), "back") != "SUCCESS") return screens::tellFailure(reply);
        back();
        screens::showToast(localized("TKN_SUBMITSUCCESS"));
      });
}
