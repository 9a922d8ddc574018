#include "screens/extendable_table_view_v3.h"

ExtendableTableViewV3::ExtendableTableViewV3(QRectF frame) : PagedList(frame, {.keepsType = true}) {}

void ExtendableTableViewV3::didScroll() {
  PagedList::didScroll();
  if (resetOff) return;
  const double band = isNeedResetTableY ? 64 : 20, y = std::max(offset().y(), 0.0);
  if (y != band) setFrame({{x(), y < band ? band - y : 0}, frame().size()});
}

void ExtendableTableViewV3::didComeToRest() {
  const auto owner = extendDelegate.lock();
  if (owner && setRefreshView) owner->initBackImage();
}

void ExtendableTableViewV3::selected(int row) {
  if (isNeedSelectionTouch) {
    const auto pressed = rows_[size_t(row)];
    pressed->setPressed(true);
    kit::after(0.5, [pressed, who = weak_from_this(), this] {
      pressed->setPressed(false);
      if (auto held = who.lock()) deselect();
    });
  }
  PagedList::selected(row);
}
