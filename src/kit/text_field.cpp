#include "kit/button.h"
#include "kit/glyph.h"
#include "kit/typing_state.h"

namespace kit {

void TextField::setClearButton(bool on) {
  if (clear_) clear_->removeFromSuperview();
  clear_ = on ? add<Button>(QRectF(0, 0, 30, 30)) : nullptr;
  if (!clear_) return;
  clear_->setImage(glyph(Glyph::Clear, 16, look::hint));
  clear_->on_tap = [this] {
    replace({0, int(text().size())}, "");
    if (on_clear) on_clear();
  };
  textChanged();
  setNeedsLayout();
}

void TextField::setLeftView(std::shared_ptr<View> view) {
  if (left_) left_->removeFromSuperview();
  left_ = std::move(view);
  if (left_) addSubview(left_);
  setNeedsLayout();
}

QRectF TextField::textArea() const {
  return TextInput::textArea().adjusted(left_ ? left_->frame().width() : 0, 0, clear_ ? -30 : 0, 0);
}

void TextField::textChanged() {
  TextInput::textChanged();
  if (clear_) clear_->setHidden(text().isEmpty());
}

void TextField::layoutSubviews() {
  TextInput::layoutSubviews();
  if (left_) left_->setCenter({left_->frame().width() / 2, height() / 2});
  if (clear_) clear_->setCenter({width() - 15, height() / 2});
}

}  // namespace kit
