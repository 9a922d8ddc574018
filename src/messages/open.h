#pragma once

#include <QString>
#include <functional>
#include <memory>

class BaseViewController;

/// Reminders and private messages.
namespace messages {

// Pages for the centre of the main screens
std::shared_ptr<BaseViewController> makeMessageAtPage();       // mentions
std::shared_ptr<BaseViewController> makeMessageNotifyPage();   // notices
std::shared_ptr<BaseViewController> makeMessageCommentPage();  // comments
std::shared_ptr<BaseViewController> makeMessageGoodPage();     // likes
std::shared_ptr<BaseViewController> makeMessagePrivatePage();  // the list of conversations

/// The conversation with somebody.
void openConversation(const QString& userId, const QString& userName);

/// The signed-in user's private messages come in for as long as this is held. `counted` hears how many are unread.
[[nodiscard]] std::shared_ptr<void> receiveMessages(std::function<void(int unread)> counted);
void lookForMessages();  // now, not only in some seconds

}  // namespace messages
