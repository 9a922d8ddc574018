#include "comments/comment_bar.h"

#include "core/strings.h"
#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/button.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/comments.h"
#include "records/comment_data_object.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/open.h"

using kit::localized;

namespace comments {

constexpr int longest = 140;
constexpr double margin = 7;

void CommentBar::show(kit::Window& window, const About& about) {
  const auto screen = window.topScreen();
  if (screen) screen->view()->add<CommentBar>(about)->build(window);
}

void CommentBar::build(kit::Window& window) {
  setFrame(superview()->bounds());
  auto beside = add<kit::Control>(bounds());
  beside->setBackground(kit::rgb(0, 0.3));
  beside->on_down = [this] { close(); };

  bar_ = add<View>(QRectF(0, height(), width(), 48));
  bar_->setBackground(kit::look::card);
  field_ = bar_->add<kit::GrowingTextView>(QRectF(12, margin, 230, 34), 1, 4);
  field_->setBorder(0.5, kit::look::hairline);
  field_->setCornerRadius(6);
  const QString whom = CommentDataObject(about_.replyTo, true).user.display_name;
  field_->setPlaceholder(whom.isEmpty() ? localized("TKN_WRITE_COMMENT")
                                        : localized("TKN_RECORD_COMMENT_REPLY").replace("%@", whom));
  field_->setReturnKey(kit::ReturnKey::Send);
  field_->on_return = [this] { send(); };
  field_->may_change = [this](int start, int length, const QString& by) {
    const QString changed = field_->text().replace(start, length, by);
    const bool fits = by.isEmpty() || core::getStringNumber(changed) <= longest;
    if (!fits) ZRUtilities::showToast(localized("TKN_INPUT_NUM"));
    return fits;
  };
  field_->on_height = [this](double height) {
    fieldHeight_ = height;
    place(0);
  };
  send_ = bar_->add<kit::Button>(QRectF(248, 2, 64, 44), [this] { send(); });
  send_->setTitle(localized("TKN_SEND"));

  listening_ = window.onKeyboard([this](double height, double seconds) {
    keyboardHeight_ = height;
    place(seconds);
  });
  keyboardHeight_ = window.keyboardHeight();
  field_->becomeFirstResponder();
  place(0.25);
}

void CommentBar::place(double seconds) {
  const double high = fieldHeight_ + 2 * margin;
  kit::animate(seconds, [&] { bar_->setFrame({0, height() - keyboardHeight_ - high, width(), high}); });
}

void CommentBar::close() {
  field_->resignFirstResponder();
  removeFromSuperview();
}

void CommentBar::send() {
  const QString text = field_->text().trimmed();
  if (text.isEmpty() || !send_->isEnabled()) return;
  send_->setEnabled(false);
  const CommentDataObject to(about_.replyTo, true);
  screens::work(
      *this,
      [text, id = about_.placeId, to, old = reply::text(about_.replyTo, "content", "")] {
        if (to.commentId.isEmpty()) return ZRJsonCenter::vl_v2addCommentWithContent(text, id, "10", "0");
        return ZRJsonCenter::vl_v2replyCommentWithContent(
            {text, id, "10", "0", to.user.userId, old, "true", "true", to.commentId});
      },
      [this](const Reply& answer) {
        send_->setEnabled(true);
        if (!answer.ok()) return screens::tellFailure(answer, "TKN_SEND_COMMENTFAIL");
        const QJsonObject page = reply::object(answer.data(), "Comments");
        postNews().tell({.id = about_.placeId,
                         .comments = reply::integer(page, "total"),
                         .latest = reply::list(page, "list")});
        close();
      });
}

}  // namespace comments
