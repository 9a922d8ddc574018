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
std::pair<int, double> lineOf(QPointF middle) {
  constexpr double line = 16;
  return {int(middle.y() / line), middle.x()};
}

QPointF middleOf(const View& view) { return view.convertTo(nullptr, view.bounds().center()); }

std::shared_ptr<View> groupOf(const View& view) {
  for (View* around = view.superview(); around; around = around->superview())
    if (dynamic_cast<ScrollView*>(around)) return around->shared_from_this();
  return view.superview() ? view.superview()->shared_from_this() : nullptr;
}

QPointF offsetOf(const View& group) {
  const auto* list = dynamic_cast<const ScrollView*>(&group);
  return list ? list->offset() : QPointF();
}

/// As a whole, clear of the edges if buttons lie over them; or else as it was.
void reveal(View& view) {
  constexpr double clear = 90;
  std::vector<std::pair<ScrollView*, QPointF>> lists;
  for (View* around = view.superview(); around; around = around->superview())
    if (auto* list = dynamic_cast<ScrollView*>(around)) lists.emplace_back(list, list->offset());
  for (const double margin : {0.0, clear}) {
    for (const auto& [list, before] : lists) {
      const QRectF place = view.convertTo(list, view.bounds()).translated(list->offset());
      list->scrollTo(place.adjusted(0, -margin, 0, margin), false);
    }
    if (view.isInReach()) return;
  }
  for (const auto& [list, before] : lists) list->setOffset(before);
}

}  // namespace

/// Clear of what is in it, where there is room.
static QRectF around(const View& view) {
  constexpr double gap = 4;
  const View& screen = view.phoneWindow()->content();
  if (view.clipsToBounds() || view.width() >= screen.width()) return view.bounds();
  return view.bounds().adjusted(-gap, -gap, gap, gap) & screen.convertTo(&view, screen.bounds());
}

/// Tells when what it is around has been taken out of sight: a list may use the same row for something else.
class KeyFocus::Ring : public View {
 public:
  Ring(QRectF frame, KeyFocus& keys) : View(frame), keys_(keys) {
    setTouchable(false);
    setCornerRadius(4);
    setBorder(2, look::accent);
  }

 protected:
  void itemChange(ItemChange change, const ItemChangeData& data) override {
    View::itemChange(change, data);
    if (change == ItemVisibleHasChanged && !data.boolValue) keys_.lose(*this);
  }

 private:
  KeyFocus& keys_;
};

std::vector<View*> KeyFocus::stops() const {
  std::vector<View*> all;
  for (View* layer : {&window_.content(), &window_.modals(), &window_.panels(), &window_.overlay()})
    collect(*layer, window_, all);
  // A row that one button fills is one stop.
  for (size_t at = all.size(); at-- > 1;)
    if (all[at]->isInside(all[at - 1]) && all[at]->size() == all[at - 1]->size())
      all.erase(all.begin() + long(at) - 1);
  std::ranges::stable_sort(all, {}, [](const View* view) { return lineOf(middleOf(*view)); });
  return all;
}

bool KeyFocus::offer(const QKeyEvent& event) {
  View* view = window_.firstResponder() ? nullptr : ringed();
  if (!view) return false;
  const bool isReturn = event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter;
  if (isReturn || event.key() == Qt::Key_Menu) {
    constexpr double longPress = 1.1;
    const bool holds = !isReturn || event.modifiers() & Qt::ShiftModifier;
    touch(*view, holds ? longPress : 0);
    return true;
  }
  for (; view; view = view->superview())
    if (view->keyInside(event)) return true;
  return false;
}

bool KeyFocus::key(const QKeyEvent& event) {
  if (event.key() == Qt::Key_Tab || event.key() == Qt::Key_Backtab) {
    moveFrom(nullptr, event.key() == Qt::Key_Tab);
    return true;
  }
  if ((event.key() != Qt::Key_Return && event.key() != Qt::Key_Enter) || event.isAutoRepeat()) return false;
  for (View* each : stops()) {
    const auto* button = dynamic_cast<Control*>(each);
    if (!button || !button->takesReturn) continue;
    touch(*each, 0);
    return true;
  }
  return false;
}

// The place

/// On the page that shows now.
KeyFocus::Place* KeyFocus::place() {
  std::erase_if(places_, [](const Place& each) { return each.group.expired(); });
  const auto last = std::ranges::find_if(places_.rbegin(), places_.rend(),
                                         [](const Place& each) { return each.group.lock()->isInReach(); });
  return last == places_.rend() ? nullptr : &*last;
}

View* KeyFocus::ringed() {
  const Place* now = place();
  View* view = now && now->ring ? now->view.lock().get() : nullptr;
  return view && view->isInReach() ? view : nullptr;
}

void KeyFocus::moveFrom(View* here, bool forward) {
  std::vector<View*> all = stops();
  if (!forward) std::ranges::reverse(all);
  if (all.empty()) return;
  const Place* now = place();
  if (!here && now) here = now->view.lock().get();
  const auto at = std::ranges::find(all, here);
  if (at == all.end()) return enter(*following(all, forward));
  const auto next = (at + 1 == all.end() ? all.front() : *(at + 1))->shared_from_this();
  if (!dynamic_cast<TextInput*>(next.get())) window_.endEditing();
  if (next->isInReach()) return enter(*next);
  moveFrom(here, forward);  // it was there only for typing
}

/// Where the last place has gone, it leads on from there, or to the first that is seen of a list that was
/// scrolled. From nowhere it leads to the first field, if there is one.
View* KeyFocus::following(const std::vector<View*>& all, bool forward) {
  const Place* now = place();
  const auto group = now ? now->group.lock() : nullptr;
  const auto next = std::ranges::find_if(all, [&](const View* each) {
    if (!group || !each->isInside(group.get())) return false;
    const auto before = lineOf(now->at), line = lineOf(middleOf(*each));
    return offsetOf(*group) != now->offset || (forward ? line > before : line < before);
  });
  if (next != all.end()) return *next;
  const auto field = std::ranges::find_if(all, [](View* each) { return dynamic_cast<TextInput*>(each); });
  return field == all.end() ? all.front() : *field;
}

void KeyFocus::enter(View& view) {
  const auto kept = view.shared_from_this();
  leave();
  reveal(view);
  const auto group = groupOf(view);
  if (!group || !view.phoneWindow()) return;  // scrolling may have taken its row away
  Place next{view.weak_from_this(), group, nullptr, middleOf(view), offsetOf(*group)};
  if (auto* field = dynamic_cast<TextInput*>(&view)) {
    field->becomeFirstResponder();
    if (dynamic_cast<TextField*>(field)) field->select({0, int(field->text().size())});  // typing replaces it
  } else {
    window_.endEditing();
    next.ring = view.add<Ring>(around(view), *this);
  }
  places_.push_back(std::move(next));
}

void KeyFocus::scrolled(View& list) {
  if (!place()) places_.push_back({{}, list.weak_from_this(), nullptr, {}, {-1, -1}});
}

void KeyFocus::leave() {
  std::vector<Place> left;
  for (Place& each : std::exchange(places_, {})) {
    const auto group = each.group.lock();
    (group && !group->phoneWindow() ? places_ : left).push_back(std::move(each));
  }
  for (const Place& each : left)
    if (each.ring) each.ring->removeFromSuperview();
}

void KeyFocus::hide() {
  if (taps_) return;
  for (const Place& each : std::exchange(places_, {}))
    if (each.ring) each.ring->removeFromSuperview();
}

void KeyFocus::lose(const View& ring) {
  const auto at = std::ranges::find(places_, &ring, [](const Place& each) { return each.ring.get(); });
  const auto group = at == places_.end() ? nullptr : at->group.lock();
  if (!group || !group->phoneWindow()) return;  // the whole page leaves
  at->view.reset();
  onMain([this, ring = std::exchange(at->ring, nullptr), alive = window_.content().weak_from_this()] {
    ring->removeFromSuperview();
    if (!alive.expired()) findAgain();
  });
}

/// What was made anew in its place, such as a row that now says something else.
void KeyFocus::findAgain() {
  constexpr double near = 8;
  const Place* now = place();
  if (!now || !now->view.expired() || window_.firstResponder()) return;
  if (offsetOf(*now->group.lock()) != now->offset) return;
  for (View* each : stops())
    if ((middleOf(*each) - now->at).manhattanLength() < near) return enter(*each);
}

// The finger

void KeyFocus::touch(View& view, double seconds) {
  const QPointF at = (window_.content().bounds() & view.convertTo(nullptr, view.bounds())).center();
  send(QEvent::MouseButtonPress, at);
  if (seconds == 0) return send(QEvent::MouseButtonRelease, at);
  letGo_.cancel();
  letGo_ = after(seconds, [this, at, alive = window_.content().weak_from_this()] {
    if (!alive.expired()) send(QEvent::MouseButtonRelease, at);
  });
}

void KeyFocus::send(QEvent::Type type, QPointF at) {
  const auto held = type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton;
  QMouseEvent touch(type, at, window_.mapToGlobal(at), Qt::LeftButton, held, Qt::NoModifier);
  taps_ = true;
  QCoreApplication::sendEvent(&window_, &touch);
  taps_ = false;
}

}  // namespace kit
