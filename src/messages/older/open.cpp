#include "messages/older/open.h"

#include "messages/older/zr_message_view_controller.h"
#include "messages/older/zr_msg_detail_view_controller.h"
#include "screens/open.h"

namespace messages {

std::shared_ptr<BaseViewController> makeMessageCentre() { return std::make_shared<ZRMessageViewController>(); }

void openOlderConversation(const QString& userId, const QString& userName) {
  if (!userId.isEmpty()) screens::push(std::make_shared<ZRMsgDetailViewController>(userId, userName));
}

}  // namespace messages
