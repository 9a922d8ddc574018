#pragma once

#include <QString>
#include <functional>

namespace screens {

/// What pages open and touch in the rooms above them. Handed down once at start.
struct Above {
  std::function<void(const QString& userId)> openPerson;
  std::function<void(const QString& link)> followLink;  // of the client's own scheme
  std::function<void(std::function<void(const QString& name)> picked)> pickMention;
  std::function<void()> closeDrawers, stopVideo;
};
inline Above above;

}  // namespace screens
