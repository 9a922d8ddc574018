#pragma once

#include "kit/view.h"

namespace kit {

/// Where the keys are. Tab leads from one thing that is typed into or tapped to the next, in the order in which
/// one reads; Return taps it. A ring shows the place until a finger or the mouse comes.
class KeyFocus {
 public:
  explicit KeyFocus(Window& window) : window_(window) {}

  bool key(const QKeyEvent&);  // Tab
  bool tap(const QKeyEvent&);  // Return, if the ring is around something in reach
  void moveFrom(View* here, bool forward);
  void hide();

 private:
  std::vector<View*> stops() const;
  void enter(View&);

  Window& window_;
  std::weak_ptr<View> at_;
  std::shared_ptr<View> ring_;
  bool taps_ = false;
};

}  // namespace kit
