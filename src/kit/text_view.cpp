#include <algorithm>
#include <cmath>

#include "kit/typing_state.h"

namespace kit {

TextView::TextView(QRectF frame) : TextInput(frame, true), scroll_(add<ScrollView>(bounds())) {
  scroll_->setBounces(false);
  scroll_->scrollsToTop = false;
  native_->item().setParentItem(scroll_->contentItem());
  scroll_->addSubview(native_->placeholder);
  native_->insets = {5, 8, 5, 8};
  native_->placeholder->setLines(0);
  native_->listen(SIGNAL(cursorRectangleChanged()), [this] {
    if (!isFirstResponder()) return;
    fit();
    const QRectF caret = native_->cursorRect().translated(native_->item().position());
    scroll_->scrollTo(caret.adjusted(0, -native_->insets.top(), 0, native_->insets.bottom()), false);
  });
}

double TextView::contentHeight() const {
  const double text = std::ceil(native_->get("contentHeight").toDouble());
  return text + native_->insets.top() + native_->insets.bottom();
}

void TextView::fit() {
  const QRectF area = textArea();
  native_->place({area.topLeft(), QSizeF(area.width(), std::max(area.height(), contentHeight()))});
  scroll_->setContentSize({width(), contentHeight()});
}

void TextView::layoutSubviews() {
  scroll_->setFrame(bounds());
  const QRectF area = textArea();
  native_->placeholder->setFrame({area.topLeft(), native_->placeholder->sizeThatFits({area.width(), 10000})});
  fit();
}

void TextView::textChanged() {
  TextInput::textChanged();
  fit();
}

GrowingTextView::GrowingTextView(QRectF frame, int least, int most) : TextView(frame), least_(least), most_(most) {
  textChanged();
}

void GrowingTextView::textChanged() {
  TextView::textChanged();
  const double line = lineHeight(native_->get("font").value<QFont>());
  const double around = native_->insets.top() + native_->insets.bottom();
  const double wanted =
      std::clamp(contentHeight(), std::ceil(line * least_) + around, std::ceil(line * most_) + around);
  if (wanted == height()) return;
  if (on_height) on_height(wanted);
  setFrame({frame().topLeft(), QSizeF(width(), wanted)});
  layoutIfNeeded();
}

}  // namespace kit
