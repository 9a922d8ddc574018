#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace kit {

/// Who wants to hear of something, each for as long as it holds its token.
template <class... About>
class Listeners {
 public:
  using Listener = std::function<void(About...)>;

  [[nodiscard]] std::shared_ptr<void> add(Listener listener) {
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

}  // namespace kit
