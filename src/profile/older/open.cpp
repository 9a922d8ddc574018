#include "profile/older/open.h"

#include "core/session_info.h"
#include "profile/older/zr_new_me_view_controller.h"

namespace profile {

std::shared_ptr<BaseViewController> makeMePage() {
  auto page = std::make_shared<ZRNewMeViewController>();
  page->userID = session().userID();
  page->isMainScreen = true;
  return page;
}

}  // namespace profile
