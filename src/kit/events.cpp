#include "kit/events.h"

#include <map>
#include <mutex>
#include <vector>

namespace kit {
namespace {

/// Who listens, each for as long as it holds its token.
template <class... About>
class Listeners {
 public:
  using Listener = std::function<void(About...)>;

  std::shared_ptr<void> add(Listener listener) {
    auto token = std::make_shared<Listener>(std::move(listener));
    const std::lock_guard guard(lock_);
    std::erase_if(all_, [](const auto& old) { return old.expired(); });
    all_.push_back(token);
    return token;
  }

  void tell(About... about) const {
    for (const auto& listener : copy())
      if (const auto held = listener.lock()) (*held)(about...);
  }

 private:
  std::vector<std::weak_ptr<Listener>> copy() const {
    const std::lock_guard guard(lock_);
    return all_;
  }
  mutable std::mutex lock_;
  std::vector<std::weak_ptr<Listener>> all_;
};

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
