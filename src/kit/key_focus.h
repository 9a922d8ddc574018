#pragma once

#include "kit/tasks.h"
#include "kit/view.h"

namespace kit {

/// Where the keys are. Tab leads from one thing that is typed into or tapped to the next, in the order in which
/// one reads, and a ring shows the place until a finger or the mouse comes. Return taps what is in the ring, with
/// Shift for a long press, as the menu key does; without a ring it presses the button that the page is for.
class KeyFocus {
 public:
  explicit KeyFocus(Window& window) : window_(window) {}

  bool offer(const QKeyEvent&);  // first to what is in the ring
  bool key(const QKeyEvent&);    // what no view had use for
  void moveFrom(View* here, bool forward);
  void enter(View&);
  void scrolled(View& list);  // by keys: Tab goes on there
  void hide();
  View* ringed();  // nullptr: nothing, or it is out of sight

 private:
  class Ring;
  /// Each page keeps its place while others lie over it.
  struct Place {
    std::weak_ptr<View> view;   // gone when its row has been made anew or has left the list
    std::weak_ptr<View> group;  // the list it is in, or what it lies on
    std::shared_ptr<View> ring;
    QPointF at, offset;  // in the window; of the list
  };
  std::vector<View*> stops() const;
  Place* place();
  View* following(const std::vector<View*>&, bool forward);
  void leave();
  void lose(const View& ring);
  void findAgain();
  void touch(View&, double seconds);
  void send(QEvent::Type, QPointF);

  Window& window_;
  std::vector<Place> places_;
  Delayed letGo_;
  bool taps_ = false;
};

}  // namespace kit
