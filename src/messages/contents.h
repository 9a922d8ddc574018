#pragma once

#include "core/utilities.h"

/// What the messages and reminders of a server have in common.
namespace messages {

/// Short ones are ready to be shown.
template <class Format>
QString shownTime(const QString& time, Format format) {
  return time.size() < 15 ? time : format(time);
}

/// In one line.
inline QString withoutBreaks(QString content) {
  for (const char* mark : {"<br></br>", "<br>", "</br>"}) content.replace(mark, " ");
  return content;
}

}  // namespace messages
