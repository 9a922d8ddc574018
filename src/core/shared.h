#pragma once

#include <mutex>
#include <utility>

namespace core {

/// A value that several threads read and write: `name()` gives a copy, `name = …` replaces it.
template <class T>
class Shared {
 public:
  Shared() = default;
  Shared(T first) : value_(std::move(first)) {}
  Shared(const Shared&) = delete;

  T operator()() const {
    std::lock_guard hold(lock_);
    return value_;
  }
  void operator=(T next) {
    std::lock_guard hold(lock_);
    std::swap(value_, next);
  }

 private:
  mutable std::mutex lock_;
  T value_{};
};

}  // namespace core
