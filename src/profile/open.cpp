#include "profile/open.h"

#include "screens/base_view_controller.h"
#include "screens/open.h"

namespace profile {

static std::shared_ptr<BaseViewController> noPage() {
  screens::notBuiltYet();
  return nullptr;
}

void openHomePage(const QString&, const QString&) { screens::notBuiltYet(); }
std::shared_ptr<BaseViewController> makeOwnHomePage(const QString&) { return noPage(); }
std::shared_ptr<BaseViewController> makeVisitorsPage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMePage() { return noPage(); }

void openLikedPhotos(const QString&) { screens::notBuiltYet(); }
void openAvatarPreview(const AvatarPreview&) { screens::notBuiltYet(); }

}  // namespace profile
