#pragma once

#include <QString>
#include <QStringList>

namespace kit {

struct Crash {
  QString name, reason;
  QStringList stack;  // one line a call
};

/// Called when an exception leaves any thread, on that thread, just before the program ends.
void onCrash(void (*report)(const Crash&));

}  // namespace kit
