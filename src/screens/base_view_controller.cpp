#include "screens/base_view_controller.h"

#include "screens/above.h"

void BaseViewController::restoreViewLocation() { screens::above.closeDrawers(); }
