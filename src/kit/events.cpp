#include "kit/events.h"

#include <map>

#include "kit/listeners.h"

namespace kit {
namespace {

Listeners<const QVariant&>& listenersTo(const QString& name) {
  static std::mutex lock;
  static auto& all = *new std::map<QString, Listeners<const QVariant&>>;
  const std::lock_guard guard(lock);
  return all[name];
}

Listeners<Lifecycle>& lifecycle() {
  static auto& all = *new Listeners<Lifecycle>;
  return all;
}

}  // namespace

void post(const QString& name, const QVariant& about) { listenersTo(name).tell(about); }

std::shared_ptr<void> observe(const QString& name, std::function<void(const QVariant&)> listener) {
  return listenersTo(name).add(std::move(listener));
}

void tellLifecycle(Lifecycle what) { lifecycle().tell(what); }

std::shared_ptr<void> onLifecycle(std::function<void(Lifecycle)> listener) {
  return lifecycle().add(std::move(listener));
}

}  // namespace kit
