#pragma once

#include "effects/edits.h"

namespace effects {

/// What has been done to a picture so far, step by step, and can be undone in that order.
class Steps {
 public:
  explicit Steps(Edits first) : now_(first), before_{std::move(first)} {}

  const Edits& now() const { return now_; }
  void change(const std::function<void(Edits&)>& make) {
    const Edits before = now_;
    make(now_);
    if (now_ != before && on_change) on_change();
  }
  /// The finger has gone: what has changed since the last time is one step.
  void rest() {
    if (now_ == before_.back()) return;
    before_.push_back(now_);
    if (on_rest) on_rest();
  }
  bool canUndo() const { return before_.size() > 1 || now_ != before_.back(); }
  void undo() {
    if (now_ == before_.back() && before_.size() > 1) before_.pop_back();
    now_ = before_.back();
    if (on_change) on_change();
    if (on_rest) on_rest();
  }

  std::function<void()> on_change, on_rest;

 private:
  Edits now_;
  std::vector<Edits> before_;  // the last one: as it was when the last step was done
};

}  // namespace effects
