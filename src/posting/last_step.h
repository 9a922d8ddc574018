#pragma once

#include <QDateTime>
#include <QJsonObject>
#include <QStringList>
#include <QVariantMap>

/// The last step of an upload makes the post. When its answer is lost, the server may have the post or not, and to
/// send it again could double it. So the step is noted with the post before it is taken, over launches too, and
/// the server is asked for what became of it before anything else is sent.
struct LastStep {
  QDateTime serverTime;   // before the post was made
  QDateTime sent;         // by this device's clock
  QStringList others;     // posts made since that are known to be something else
  bool isMissed = false;  // it wasn't there when it was asked for, and is looked for once more before the next try

  explicit LastStep(const QDateTime& at) : serverTime(at), sent(QDateTime::currentDateTimeUtc()) {}
  explicit LastStep(const QVariantMap& kept);
  QVariantMap kept() const;

  struct Answer {
    bool isKnown = false;  // false: the server couldn't be asked
    QJsonObject post;      // empty: it isn't there
  };
  Answer ask(const QJsonObject& details) const;  // on a worker; may take some seconds
};
