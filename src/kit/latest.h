#pragma once

#include <QImage>

#include "kit/tasks.h"

namespace kit {

/// Has pictures made on a worker, one at a time, and leaves out those that have been overtaken meanwhile: fingers
/// and cameras are faster than pictures are made. Main thread.
class Latest {
 public:
  void want(std::function<QImage()> make, std::function<void(const QImage&)> made) {
    next_ = {std::move(make), std::move(made)};
    if (!busy_) begin();
  }

 private:
  struct Wanted {
    std::function<QImage()> make;
    std::function<void(const QImage&)> made;
  };
  void begin() {
    busy_ = true;
    const auto [make, made] = std::exchange(next_, {});
    work(make, [this, made, alive = std::weak_ptr(alive_)](const QImage& picture) {
      if (alive.expired()) return;
      busy_ = false;
      if (next_.make) begin();
      made(picture);
    });
  }

  Wanted next_;
  bool busy_ = false;
  const std::shared_ptr<void> alive_ = std::make_shared<int>();
};

}  // namespace kit
