#include "screens/zr_action_label.h"

bool ZRActionLabel::touch(const kit::Touch& touch) {
  const auto kept = shared_from_this();
  if (touch.phase == kit::Touch::Phase::Ended && labelDidClicked) labelDidClicked(*this);
  return true;
}
