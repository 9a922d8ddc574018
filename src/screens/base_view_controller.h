#pragma once

#include "screens/zr_controller.h"

/// A page in the centre of the main screens. A drag across it, or a side button, slides the whole centre aside and
/// uncovers a drawer. Anywhere else it is a screen like any other.
class BaseViewController : public ZRController {
 public:
  virtual void refreshPage() {}  // its list asks for its first page, as when it is pulled down

  void removeRecognizer() { draggable_ = false; }  // only the side buttons slide it from now on
  bool isDraggable() const { return draggable_; }
  void restoreViewLocation();  // the centre comes back into its place

 private:
  bool draggable_ = true;
};
