#pragma once

#include <QDateTime>
#include <QJsonObject>
#include <optional>

/// The last step of an upload makes the post. When its answer is lost, the server may have the post or not, and to
/// send it again could double it. So the step is noted before it is taken, over launches too, and the server is
/// asked for the post before anything else is sent: there is never more than one such note.
struct LastStep {
  QString uploadID;
  QDateTime serverTime;  // before the post was made
  QDateTime sent;        // by this device's clock

  // Main thread
  static std::optional<LastStep> noted();
  void note() const;
  static void forget();

  struct Answer {
    bool isKnown = false;  // false: the server couldn't be asked
    QJsonObject post;      // empty: it isn't there, and won't be
  };
  Answer ask(const QJsonObject& details) const;  // on a worker; may take some seconds
};
