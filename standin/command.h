#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QMap>

#include "standin/world.h"

namespace standin {

struct File {
  QByteArray type;
  QByteArray bytes;
};

/// One command as it came in. Who asks follows from the session id alone, never from what the data claim.
struct Asked {
  World& world;
  QString command;
  QJsonObject headers;
  QJsonObject data;
  QList<File> files;
  QString me;                                    // person id; empty: not signed in
  mutable QHash<QString, QJsonObject> met = {};  // people already looked up for this answer

  Database& db() const { return world.database; }
  QString text(const char* key) const;  // also from a number; otherwise empty
  qint64 number(const char* key) const { return text(key).toLongLong(); }
  double decimal(const char* key) const { return text(key).toDouble(); }
  QStringList list(const char* key) const;                       // empty unless it is one
  QString first(std::initializer_list<const char*> keys) const;  // the first that isn't empty
  bool readsEnglish() const { return headers.value("lang").toString().startsWith("en"); }
  QString say(const char* english, const char* chinese) const;  // in the client's language
  bool has(const char* key) const { return data.contains(QLatin1String(key)); }
  const File* file(const char* kind) const;  // the first whose type begins with this
};

using Answer = QJsonObject;
using Handler = Answer (*)(const Asked&);

struct Command {
  Handler handler;
  enum Who { Anyone, Member } who = Member;
};
using Commands = QMap<QString, Command>;

Answer done(const QJsonValue& data = QJsonObject());
Answer refused(const QString& message);
Answer loggedOut(const QString& message);  // refused, for a log-in that doesn't hold any more

void keepReport(const Asked&, const char* kind, const QString& content);  // what people tell the network

Answer answer(Asked);  // looks the command up and runs it as one transaction

extern const Commands accountCommands, profileCommands, peopleCommands, postCommands, commentCommands,
    messageCommands, placeCommands, squareCommands, shopCommands;

}  // namespace standin
