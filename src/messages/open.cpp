#include "messages/open.h"

#include "messages/zr_db_manager.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"

namespace messages {

static std::shared_ptr<BaseViewController> noPage() {
  screens::notBuiltYet();
  return nullptr;
}

std::shared_ptr<BaseViewController> makeMessageAtPage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMessageNotifyPage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMessageCommentPage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMessageGoodPage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMessagePrivatePage() { return noPage(); }
std::shared_ptr<BaseViewController> makeMessageCentre() { return noPage(); }

void openConversation(const QString&, const QString&) { screens::notBuiltYet(); }

bool keepNews(const QString& userId, const QJsonArray& conversations) {
  return ZRDBManager::of(userId)->insertPeople(conversations);
}

int countUnread(const QString& userId) { return ZRDBManager::of(userId)->countUnread(); }

bool keepSent(const QString& userId, const Peer& peer, const QJsonObject& message) {
  return ZRDBManager::of(userId)->insertMessageWithPeopleId(peer, message);
}

}  // namespace messages
