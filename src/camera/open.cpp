#include "camera/open.h"

#include "screens/open.h"

namespace camera {

void openCamera(const Start&) { screens::notBuiltYet(); }

void loadImage() {}

}  // namespace camera
