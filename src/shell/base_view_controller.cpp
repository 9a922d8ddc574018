#include "shell/base_view_controller.h"

#include "shell/struct_view_controller.h"

void BaseViewController::restoreViewLocation() {
  if (const auto shell = shell::structViewController()) shell->restoreViewLocation();
}
