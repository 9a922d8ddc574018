#pragma once

#include <QJsonArray>
#include <functional>
#include <memory>
#include <optional>

#include "kit/tasks.h"

/// Fetches the signed-in user's private messages into the database, again and again. Main thread. What was begun
/// for one account never reaches another.
class PrivateMessages : public std::enable_shared_from_this<PrivateMessages> {
 public:
  explicit PrivateMessages(std::function<void(int unread)> counted) : counted_(std::move(counted)) {}

  static std::shared_ptr<PrivateMessages> current();  // null: nobody wants any

  void startLoopGetPM();  // goes on where the user's last poll ended
  void sendLoopReq();     // now, unless a poll is under way
  void recount();         // something has been read or deleted

  /// While somebody holds this, as a conversation on the screen does, it looks more often.
  [[nodiscard]] static std::shared_ptr<void> hurry();

 private:
  struct News {
    QString sinceId;
    int unread;
    QJsonArray list;
  };
  static std::optional<News> poll(const QString& userId, const QString& sinceId, int login);
  void apply(const News&);
  void wait();

  const std::function<void(int)> counted_;
  QString pmsinceid_;    // null: not known yet
  int pollingFor_ = -1;  // the login; -1: no poll is under way
  kit::Delayed next_;
};
