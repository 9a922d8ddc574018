#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QRandomGenerator>
#include <list>
#include <mutex>

namespace standin {

/// What goes wrong on purpose, and a record of what was asked.
class Faults {
 public:
  explicit Faults(quint32 seed) : seed(seed) {}

  struct Fault {
    QString command;     // a command's name, "picture", "media", "package", or "*" for everything
    QString what;        // delay, refuse, cut, drop, nonsense, text, status, answer
    double seconds = 0;  // waits before anything else it does
    QJsonObject given;   // the rest of what was asked for: msg, code, text, status, answer
    int times = -1;      // how often it still strikes; -1: until mended
    double chance = 1;
  };

  int add(const QJsonObject& description);  // 0: not understood
  void mend(int id = 0);                    // 0: everything
  Fault strike(const QString& command);     // the fault for this one; `what` empty: none. Counts it

  void note(const QJsonObject& received);
  QJsonArray received() const;
  void forget();

 private:
  struct Rule : Fault {
    int id;
    QRandomGenerator dice;  // its own: what else is asked meanwhile doesn't change how they fall
  };

  mutable std::mutex mutex;
  const quint32 seed;
  int last = 0;
  std::list<Rule> rules;
  QList<QJsonObject> notes;
};

}  // namespace standin
