#include "kit/stage.h"

#include <algorithm>

#include "kit/view.h"

namespace kit {

void Stage::add(View& view) {
  if (std::exchange(view.waiting_, true)) return;
  waiting_.push_back(&view);
  polish();
}

void Stage::remove(View& view) {
  if (std::exchange(view.waiting_, false))
    std::replace(waiting_.begin(), waiting_.end(), &view, static_cast<View*>(nullptr));
}

void Stage::run() {
  // Layout and drawing run the views' own code, which may add views, ask for more, and let views go.
  constexpr int mostRounds = 20;
  for (int round = 0; round < mostRounds && !waiting_.empty(); ++round) {
    for (size_t i = 0; i < waiting_.size(); ++i)
      if (waiting_[i]) waiting_[i]->layoutIfNeeded();
    const size_t count = waiting_.size();
    for (size_t i = 0; i < count; ++i)
      if (View* view = std::exchange(waiting_[i], nullptr)) {
        view->waiting_ = false;
        view->prepare();
      }
    waiting_.erase(waiting_.begin(), waiting_.begin() + long(count));
  }
  if (!waiting_.empty()) polish();
}

}  // namespace kit
