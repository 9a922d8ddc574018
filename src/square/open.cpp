#include "square/open.h"

#include "screens/open.h"

namespace square {

void openPictureSearch(const QString&) { screens::notBuiltYet(); }
void openPicturesNear(const QString&, const QString&) { screens::notBuiltYet(); }

}  // namespace square
