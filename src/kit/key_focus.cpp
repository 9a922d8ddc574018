#include "kit/key_focus.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <algorithm>

#include "kit/gesture.h"
#include "kit/table_view.h"
#include "kit/text_input.h"
#include "kit/window.h"

namespace kit {
namespace {

bool isTapped(const View& view) {
  if (const auto* control = dynamic_cast<const Control*>(&view))
    return control->isEnabled() && (control->on_tap || control->on_down || control->on_change);
  if (dynamic_cast<const TableCell*>(&view)) {
    const auto* table = dynamic_cast<const TableView*>(view.superview());
    return table && table->on_select;
  }
  return std::ranges::any_of(view.gestures(), [](const auto& gesture) {
    return gesture->enabled && dynamic_cast<const TapGesture*>(gesture.get());
  });
}

/// What lies behind a whole page only closes the keyboard.
bool isGround(const View& view, const Window& window) { return view.height() > window.height() * 0.7; }

void collect(View& from, const Window& window, std::vector<View*>& into) {
  if (from.isHidden() || from.alpha() == 0 || !from.isTouchable()) return;
  const bool isStop = dynamic_cast<TextInput*>(&from) || (isTapped(from) && !isGround(from, window));
  if (isStop && from.isInReach()) into.push_back(&from);
  for (const auto& each : from.subviews()) collect(*each, window, into);
}

/// What lies side by side belongs to one line.
std::pair<int, double> placeOf(const View& view) {
  constexpr double line = 16;
  const QPointF middle = view.convertTo(nullptr, view.bounds().center());
  return {int(middle.y() / line), middle.x()};
}

}  // namespace

std::vector<View*> KeyFocus::stops() const {
  std::vector<View*> all;
  for (View* layer : {&window_.content(), &window_.modals(), &window_.panels(), &window_.overlay()})
    collect(*layer, window_, all);
  std::ranges::stable_sort(all, {}, [](const View* view) { return placeOf(*view); });
  return all;
}

bool KeyFocus::key(const QKeyEvent& event) {
  if (event.key() != Qt::Key_Tab && event.key() != Qt::Key_Backtab) return false;
  moveFrom(at_.lock().get(), event.key() == Qt::Key_Tab);
  return true;
}

/// From nowhere it leads to the first field, if there is one.
void KeyFocus::moveFrom(View* here, bool forward) {
  std::vector<View*> all = stops();
  if (!forward) std::ranges::reverse(all);
  if (all.empty()) return;
  const auto at = std::ranges::find(all, here);
  if (at != all.end()) return enter(**(at + 1 == all.end() ? all.begin() : at + 1));
  const auto field = std::ranges::find_if(all, [](View* each) { return dynamic_cast<TextInput*>(each); });
  enter(**(field == all.end() ? all.begin() : field));
}

void KeyFocus::enter(View& view) {
  hide();
  if (dynamic_cast<TextInput*>(&view)) {
    view.becomeFirstResponder();
    return;
  }
  window_.endEditing();
  at_ = view.weak_from_this();
  ring_ = view.add<View>(view.bounds());
  ring_->setTouchable(false);
  ring_->setCornerRadius(4);
  ring_->setBorder(2, look::accent);
}

void KeyFocus::hide() {
  if (taps_) return;
  if (ring_) ring_->removeFromSuperview();
  ring_.reset();
  at_.reset();
}

bool KeyFocus::tap(const QKeyEvent& event) {
  const std::shared_ptr<View> view = at_.lock();
  const bool isReturn = event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter;
  if (!isReturn || !view || window_.firstResponder() || !view->isInReach()) return false;
  const QRectF seen = window_.content().bounds() & view->convertTo(nullptr, view->bounds());
  taps_ = true;
  for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
    const auto held = type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton;
    QMouseEvent touch(type, seen.center(), window_.mapToGlobal(seen.center()), Qt::LeftButton, held,
                      Qt::NoModifier);
    QCoreApplication::sendEvent(&window_, &touch);
  }
  taps_ = false;
  return true;
}

}  // namespace kit
