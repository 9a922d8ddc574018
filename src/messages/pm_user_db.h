#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>

/// The conversation with one person, as it is kept on the device.
struct PMUserDB {
  PMUserDB() = default;
  explicit PMUserDB(const QJsonObject& entry);     // of a poll: all its messages are new
  int countNew(const QJsonArray& messages) const;  // those that the user has yet to read

  /// A page of the conversation with somebody, who need not be named in it. It lists the newest message first.
  static PMUserDB ofPage(const QJsonValue& page, const QString& userId, const QString& userName);

  QString uid, displayname, displaynamepinyin, thumbnailurl;  // the other person
  QJsonArray content;    // the messages, oldest first, as the server words them
  QString createtime;    // seconds since 1970, of the last change on this device
  QString ishavenew;     // "yes": the user hasn't looked yet
  int newnum = 0;        // messages not read
  QJsonObject userdata;  // what the server sent last besides the messages
};

/// What the user has written and the server hasn't taken yet. A voice message has no text but a recording.
struct UnsentMessage {
  qint64 number = 0;  // in the order of writing
  QString receiverId, receiverName;
  QString content = "";
  int audioLength = 0;  // seconds
  QString fileName;     // in the folder of recordings, its own
  QString after;  // the newest message of the conversation before this one was first sent; null: it wasn't yet
  bool hasFailed = false;
  QStringList others;      // messages of the same words that have been sent since: none of them is this one
  bool isRefused = false;  // by the server: it waits for the user, while what got no answer goes by itself
};

namespace messages {

/// Servers number messages as they come in, so that everybody sees them in one order. 0: it has no number.
qint64 place(const QJsonValue& message);

QJsonArray reversed(const QJsonArray&);

}  // namespace messages
