#include "effects/shelf.h"

#include <QKeyEvent>
#include <QWheelEvent>
#include <algorithm>

#include "kit/button.h"
#include "kit/image_view.h"

namespace effects {

constexpr double cell = 70, picture = 60;

Shelf::Shelf(QRectF frame) : ScrollView(frame) { setBounces(false, true); }

void Shelf::setItems(const std::vector<Item>& items) {
  removeAllSubviews();
  names_.clear();
  waits_.clear();
  marks_.clear();
  for (const Item& item : items) {
    const double x = 5 + cell * double(names_.size());
    const auto button = add<kit::Button>(QRectF(x, 0, cell, height), [this, at = int(names_.size())] {
      if (on_choose) on_choose(at);
    });
    const QRectF place((cell - picture) / 2, 8, picture, picture);
    const auto shown = button->add<kit::ImageView>(place, item.picture);
    shown->setFit(item.picture.size().width() > picture + 1 ? kit::ImageView::Fit::Fill
                                                            : kit::ImageView::Fit::Center);
    shown->setCornerRadius(6);
    shown->setClipsToBounds(true);
    marks_.push_back(button->add<kit::View>(place.adjusted(-2, -2, 2, 2)));
    marks_.back()->setCornerRadius(8);
    names_.push_back(button->add<kit::Label>(QRectF(0, 72, cell, 16), item.name, kit::font(11)));
    names_.back()->setAlignment(Qt::AlignHCenter);
    for (const auto& part : button->subviews()) part->setTouchable(false);
    waits_.push_back(item.waits);
  }
  setContentSize({10 + cell * double(items.size()), height});
  choose(-1);
}

void Shelf::choose(int item) {
  chosen_ = item;
  for (int i = 0; i < int(names_.size()); ++i) {
    names_[size_t(i)]->setColor(i == item ? kit::look::accent : kit::look::secondText);
    marks_[size_t(i)]->setBorder(i == item ? 2 : 0, kit::look::accent);
  }
  if (item >= 0 && item < int(names_.size())) scrollTo({5 + cell * (item - 0.5), 0, 2 * cell, height}, true);
}

bool Shelf::key(const QKeyEvent& event) {
  const auto is = [&](int key, int arrow) { return event.key() == key || (takesArrows && event.key() == arrow); };
  const int by = is(Qt::Key_Tab, Qt::Key_Right) ? 1 : is(Qt::Key_Backtab, Qt::Key_Left) ? -1 : 0;
  const int next = std::clamp(chosen_ + by, 0, int(waits_.size()) - 1);
  const bool enters = event.key() == Qt::Key_Return && chosen_ >= 0 && waits_[size_t(chosen_)];
  if (waits_.empty() || (by == 0 && !enters)) return false;
  if (by != 0 && waits_[size_t(next)])
    choose(next);
  else if ((enters || next != chosen_) && on_choose)
    on_choose(next);
  return true;
}

/// There is only one way to go.
void Shelf::wheelEvent(QWheelEvent* event) {
  const auto across = [](QPoint by) { return QPoint(by.x() ? by.x() : by.y(), 0); };
  QWheelEvent turned(event->position(), event->globalPosition(), across(event->pixelDelta()),
                     across(event->angleDelta()), event->buttons(), event->modifiers(), event->phase(),
                     event->inverted());
  ScrollView::wheelEvent(&turned);
  event->setAccepted(turned.isAccepted());
}

}  // namespace effects
