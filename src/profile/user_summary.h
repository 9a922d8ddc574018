#pragma once

#include <QJsonObject>
#include <QString>

/// What a server tells of the person whose page is shown, and what the signed-in user has changed since.
class UserSummary {
 public:
  UserSummary() = default;
  explicit UserSummary(QJsonObject data) : data_(std::move(data)) {}

  bool isEmpty() const { return data_.isEmpty(); }
  const QJsonObject& data() const { return data_; }
  QString text(const char* key) const;  // "" if it is missing
  bool isSet(const char* flag) const;
  QString count(const char* key) const;       // "0" if it is missing
  QString shortCount(const char* key) const;  // the same, but "120k" or "12万"

  // Between the two
  bool isFollowed() const { return isSet("is_follow"); }
  bool isFriend() const { return isSet("is_being_followed"); }  // follows the user
  bool isPrevented() const { return isSet("is_block"); }        // by the user
  bool mayGetMessages() const;
  const char* star() const;  // the picture of the badge; null: none

  // Changes
  void set(const char* flag, bool on) { data_[flag] = on ? "true" : "false"; }
  void add(const char* count, int by);
  void setText(const char* key, const QString& text) { data_[key] = text; }

 private:
  QJsonObject data_;
};
