#include "messages/open.h"

#include "messages/message_private_detail_view_controller.h"
#include "messages/message_private_view_controller.h"
#include "messages/private_messages.h"
#include "messages/reminder_page.h"
#include "screens/open.h"

namespace messages {

std::shared_ptr<BaseViewController> makeMessageAtPage() { return std::make_shared<MessageAtViewController>(); }
std::shared_ptr<BaseViewController> makeMessageNotifyPage() {
  return std::make_shared<MessageNotifyViewController>();
}
std::shared_ptr<BaseViewController> makeMessageCommentPage() {
  return std::make_shared<MessageCommentViewController>();
}
std::shared_ptr<BaseViewController> makeMessageGoodPage() { return std::make_shared<MessageGoodViewController>(); }
std::shared_ptr<BaseViewController> makeMessagePrivatePage() {
  return std::make_shared<MessagePrivateViewController>();
}
void openConversation(const QString& userId, const QString& userName) {
  if (!userId.isEmpty()) screens::push(std::make_shared<MessagePrivateDetailViewController>(userId, userName));
}

std::shared_ptr<void> receiveMessages(std::function<void(int)> counted) {
  auto messages = std::make_shared<PrivateMessages>(std::move(counted));
  messages->startLoopGetPM();
  return messages;
}

void lookForMessages() {
  if (const auto messages = PrivateMessages::current()) messages->sendLoopReq();
}

}  // namespace messages
