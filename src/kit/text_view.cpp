#include <algorithm>
#include <cmath>

#include "kit/image_view.h"
#include "kit/text_pictures.h"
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
  placePictures();
}

void TextView::showPictures(PicturesIn find) {
  room_ = new PictureRoom(*native_, std::move(find));
  native_->outside = [this](int at, bool forward) { return room_->outside(at, forward); };
  for (const char* signal : {SIGNAL(selectionStartChanged()), SIGNAL(selectionEndChanged())})
    native_->listen(signal, [this] { placePictures(); });
}

void TextView::placePictures() {
  if (!room_) return;
  const std::vector<Pictured> found = room_->pictures();
  for (; pictures_.size() > found.size(); pictures_.pop_back()) pictures_.back()->removeFromSuperview();
  while (pictures_.size() < found.size()) {
    pictures_.push_back(scroll_->add<ImageView>());
    pictures_.back()->setFit(ImageView::Fit::Inside);
    pictures_.back()->setTouchable(false);
  }
  const double width = PictureRoom::width(native_->get("font").value<QFont>());
  const int from = native_->selectionStart(), to = native_->selectionEnd();
  for (size_t i = 0; i < found.size(); ++i) {
    const Pictured& each = found[i];
    const QRectF place = native_->rectAt(each.start).translated(native_->item().position());
    const bool isSelected = from <= each.start && to >= each.start + each.length;
    pictures_[i]->setImage(each.picture);
    pictures_[i]->setFrame({place.topLeft(), QSizeF(width, place.height())});
    pictures_[i]->setBackground(isSelected ? native_->get("selectionColor").value<QColor>() : QColor());
  }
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
