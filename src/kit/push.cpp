#include "kit/push.h"

#include "kit/listeners.h"
#include "kit/tasks.h"

namespace kit::push {
namespace {

QString token;
int shownBadge = 0;

Listeners<const QJsonObject&>& listeners() {
  static auto& all = *new Listeners<const QJsonObject&>;
  return all;
}

}  // namespace

void registerDevice(std::function<void(const QString&)> told) {
  onMain([told = std::move(told)] {
    if (!token.isNull()) told(token);
  });
}

void setToken(const QString& other) { token = other; }

void deliver(const QJsonObject& payload) { listeners().tell(payload); }

std::shared_ptr<void> onPush(std::function<void(const QJsonObject&)> told) {
  return listeners().add(std::move(told));
}

void setBadge(int number) { shownBadge = number; }
int badge() { return shownBadge; }

}  // namespace kit::push
