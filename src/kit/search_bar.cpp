#include <algorithm>

#include "kit/animation.h"
#include "kit/button.h"
#include "kit/glyph.h"
#include "kit/image_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"

namespace kit {

SearchBar::SearchBar(QRectF frame) : View(frame), field_(add<TextField>()), cancel_(add<Button>()) {
  setBackground(look::page);
  setClipsToBounds(true);
  auto magnifier = make<ImageView>(QRectF(0, 0, 30, 30), glyph(Glyph::Search, 14, look::hint));
  magnifier->setFit(ImageView::Fit::Center);
  field_->setBackground(look::card);
  field_->setCornerRadius(5);
  field_->setLeftView(magnifier);
  field_->setClearButton(true);
  field_->setReturnKey(ReturnKey::Search);
  field_->on_return = [this] {
    if (on_search) on_search();
  };
  cancel_->setTitle(localized("TKN_CANCEL"));
  cancel_->setTitleColor(look::accent);
  cancel_->on_tap = [this] {
    if (on_cancel) on_cancel();
  };
}

void SearchBar::showCancelWhileTyping() {
  field_->on_begin = [this] { setCancelShown(true); };
  field_->on_end = [this] { setCancelShown(false); };
}

void SearchBar::setCancelShown(bool shown, bool animated) {
  if (shown == cancelShown_) return;
  cancelShown_ = shown;
  animate(animated ? 0.25 : 0, [this] { layoutSubviews(); });
}

void SearchBar::layoutSubviews() {
  const double button = std::max(cancel_->sizeThatFits(size()).width() + 16, 50.0),
               room = cancelShown_ ? button : 8;
  field_->setFrame({8, (height() - 28) / 2, width() - 8 - room, 28});
  cancel_->setFrame({width() - room, 0, button, height()});
  cancel_->setAlpha(cancelShown_ ? 1 : 0);
}

}  // namespace kit
