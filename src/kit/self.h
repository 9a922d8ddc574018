#pragma once

#include <memory>
#include <utility>

namespace kit {

/// Itself as others hold it, such as for `list->extendDelegate = kit::self(this)`.
template <class Owner>
std::shared_ptr<Owner> self(Owner* owner) {
  return std::dynamic_pointer_cast<Owner>(owner->shared_from_this());
}

/// A callback that does nothing once its owner has gone, and holds it while it runs.
template <class Owner, class Call>
auto guard(Owner* owner, Call call) {
  return [who = owner->weak_from_this(), call = std::move(call)](auto&&... with) mutable {
    if (const auto held = who.lock()) call(std::forward<decltype(with)>(with)...);
  };
}

}  // namespace kit
