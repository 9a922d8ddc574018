#pragma once

#include <QJsonObject>
#include <functional>
#include <memory>
#include <optional>

#include "kit/tasks.h"

/// A conversation that is on the screen; it is told what concerns it while it is the top screen.
struct ConversationScreen {
  virtual ~ConversationScreen() = default;
  virtual void updatePMDetailPage(const QJsonObject& pollReply) = 0;  // news, maybe of this conversation
  virtual void addAudioMsgToList(const QJsonObject& message) = 0;     // a voice message has been sent
  virtual void showMessage(const QString& text) = 0;                  // why one has not
};

/// Fetches the signed-in user's private messages into the database, and sends those they write. Main thread. What
/// was begun for one account never reaches another.
class PrivateMessages : public std::enable_shared_from_this<PrivateMessages> {
 public:
  std::function<void(int unread)> on_count;
  std::function<void()> on_news;  // are in the database, and no conversation is on the screen

  void startLoopGetPM();          // goes on where the user's last poll ended
  void setLoopTime(int seconds);  // 30 at first; a conversation on the screen makes it 5
  void sendLoopReq();             // now, unless a poll is under way

  struct Message {
    QString receiverId, receiverName;
    QString content;      // "" for a voice message
    int audioLength = 0;  // seconds; 0 for a text
    QString fileName;     // in the recordings folder; "" for a text
  };
  void sendPM(const Message&);

 private:
  struct News {
    QString sinceId;
    int unread;
    QJsonObject reply;
  };
  static std::optional<News> poll(const QString& userId, const QString& sinceId, int login);
  void apply(const News&);
  void wait();

  QString pmsinceid_;  // null: not known yet
  int loopSeconds_ = 30;
  int pollingFor_ = -1;  // the login; -1: no poll is under way
  kit::Delayed next_;
};
