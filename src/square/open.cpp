#include "square/open.h"

#include "screens/open.h"
#include "shell/base_view_controller.h"

namespace square {

std::shared_ptr<BaseViewController> makeSquarePage() { return nullptr; }
void openPictureSearch(const QString&) { screens::notBuiltYet(); }
void openEffectSearch(const QString&, const QString& name) { screens::notBuiltYet(name); }
void openPicturesNear(const QString&, const QString&) { screens::notBuiltYet(); }

void openNearPeople() { screens::notBuiltYet(); }
void openNearPictures() { screens::notBuiltYet(); }
void openStars() { screens::notBuiltYet(); }
void openPopularPeople() { screens::notBuiltYet(); }
void openWall(const QString&, const QString&, const QString& title) { screens::notBuiltYet(title); }

}  // namespace square
