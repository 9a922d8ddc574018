#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <memory>

class BaseViewController;

/// Reminders and private messages.
namespace messages {

// Pages for the centre of the main screens; null: there is none yet, and the user has been told
std::shared_ptr<BaseViewController> makeMessageAtPage();       // mentions
std::shared_ptr<BaseViewController> makeMessageNotifyPage();   // notices
std::shared_ptr<BaseViewController> makeMessageCommentPage();  // comments
std::shared_ptr<BaseViewController> makeMessageGoodPage();     // likes
std::shared_ptr<BaseViewController> makeMessagePrivatePage();  // the list of conversations
std::shared_ptr<BaseViewController> makeMessageCentre();       // all of them, for the older main screens

/// The conversation with somebody.
void openConversation(const QString& userId, const QString& userName);

// The conversations kept on this device, for each user apart. They wait for the disk: call them on a worker.

/// Adds what a poll brought, all of it or, when the answer is false, nothing.
bool keepNews(const QString& userId, const QJsonArray& conversations);
int countUnread(const QString& userId);

struct Peer {
  QString id, name;
};
bool keepSent(const QString& userId, const Peer&, const QJsonObject& message);

}  // namespace messages
