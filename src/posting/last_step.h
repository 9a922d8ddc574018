#pragma once

#include <QDateTime>
#include <QJsonObject>
#include <QStringList>
#include <QVariantMap>

/// The last step of an upload makes the post. When its answer is lost, the server may have the post or not, and to
/// send it again could double it. So the step is noted with the post before it is taken, over launches too, and
/// the server is asked for what became of it before anything else is sent.
struct LastStep {
  QString file;           // the server's name for the picture, which no other post has
  QDateTime serverTime;   // before the post was made
  QDateTime sent;         // by this device's clock
  QStringList others;     // posts made since that are known to be something else
  bool isMissed = false;  // it wasn't there when it was asked for, and is looked for once more before the next try

  LastStep(const QString& picture, const QDateTime& at)
      : file(picture), serverTime(at), sent(QDateTime::currentDateTimeUtc()) {}
  explicit LastStep(const QVariantMap& kept);
  QVariantMap kept() const;

  struct Answer {
    bool isKnown = false;  // false: the server couldn't be asked
    QJsonObject post;      // empty: it isn't there
  };
  /// In doubt the post isn't there: one that is sent twice can be deleted, one that is lost is gone. On a worker;
  /// may take some seconds.
  Answer ask(const QJsonObject& details) const;
  void learn(const QJsonObject& post) const;  // the post, as it looks in this server's answers

 private:
  bool isNamedIn(const QJsonValue& post) const;
  bool mayBe(const QJsonValue& post, const QJsonObject& details) const;
};
