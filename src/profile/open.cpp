#include "profile/open.h"

#include "core/session_info.h"
#include "kit/text_table.h"
#include "profile/zr_avatar_preview_controller.h"
#include "profile/zr_caller_list_view_controller.h"
#include "profile/zr_me_more_image_view_controller.h"
#include "profile/zr_personal_home_page_controller.h"
#include "profile/zr_user_profile_view_controller.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"

namespace profile {

void openHomePage(const QString& userId, const QString& userName) {
  if (userId.isEmpty() && userName.isEmpty()) return;
  auto page = std::make_shared<ZRPersonalHomePageController>();
  page->userID = userId;
  page->display_name = userName;
  screens::push(page);
}

std::shared_ptr<BaseViewController> makeOwnHomePage(const QString& userId) {
  auto page = std::make_shared<ZRPersonalHomePageController>();
  page->userID = userId;
  page->isHaveTopView = false;
  return page;
}

std::shared_ptr<BaseViewController> makeVisitorsPage() { return std::make_shared<ZRCallerListViewController>(); }
void openLikedPhotos(const QString& userId) {
  auto page = std::make_shared<ZRMeMoreImageViewController>();
  page->userId = userId;
  page->listCmd = "v2_user_goodlist";
  page->topTitle = kit::localized("TKN_GOODED_LIST");
  screens::push(page);
}

void openEditor() { screens::push(std::make_shared<ZRUserProfileViewController>()); }

void openAvatarPreview(const AvatarPreview& preview) {
  screens::push(std::make_shared<ZRAvatarPreviewController>(preview), false);
}

}  // namespace profile
