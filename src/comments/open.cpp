#include "comments/open.h"

#include "comments/zr_comment_list_controller.h"
#include "comments/zr_third_comment_list_view_controller.h"
#include "screens/open.h"

namespace comments {

void openComments(const About& about) { screens::push(std::make_shared<ZRCommentListController>(about)); }

void openServiceComments(const Outside& about) {
  screens::push(std::make_shared<ZRThirdCommentListViewController>(about));
}

}  // namespace comments
