#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>

/// The conversation with one person, as it is kept on the device.
struct PMUserDB {
  PMUserDB() = default;
  explicit PMUserDB(const QJsonObject& entry);     // of a reply: all its messages are new
  int countNew(const QJsonArray& messages) const;  // those that the user has yet to read

  QString uid, displayname, displaynamepinyin, thumbnailurl;  // the other person
  QJsonArray content;    // the messages, oldest first, as the server words them
  QString createtime;    // seconds since 1970, of the last change on this device
  QString ishavenew;     // "yes": the user hasn't looked yet
  int newnum = 0;        // messages not read
  QJsonObject userdata;  // the entry as the server sent it last
};
