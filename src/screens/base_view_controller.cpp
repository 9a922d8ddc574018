#include "screens/base_view_controller.h"

#include "shell/open.h"

void BaseViewController::restoreViewLocation() { shell::closeDrawers(); }
