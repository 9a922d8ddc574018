#pragma once

#include "core/account.h"
#include "kit/forward.h"
#include "screens/zr_hud_view_controller.h"

/// What takes the place of every call that waits. `job` runs on a worker, then `then` on the main thread with
/// what it returned, unless the view or screen that asked has gone or another user has come:
///
///   screens::busy(*this, [id] { return ZRJsonCenter::vl_addfavorWithPlaceID(id); },
///                 [this](const Reply& reply) { showFavourite(reply.ok()); });
///
/// The job can't touch who asked: hand it what it needs as values.
namespace screens {

template <class Asker, class Job, class Then>
void work(Asker& asker, Job job, Then then) {
  account::work(std::move(job), [who = asker.weak_from_this(), then = std::move(then)](auto&&... result) mutable {
    if (auto held = who.lock()) then(std::forward<decltype(result)>(result)...);
  });
}

/// The progress overlay over a screen, or over the screen that shows a view.
std::weak_ptr<ZRHudViewController> cover(kit::Screen&);
std::weak_ptr<ZRHudViewController> cover(kit::View&);

/// The same under the progress overlay, which goes in any case. Whoever goes back meanwhile doesn't want to know
/// any more.
template <class Asker, class Job, class Then>
void busy(Asker& asker, Job job, Then then) {
  const int started = account::generation();
  kit::work(account::forUser(std::move(job)), [started, overlay = cover(asker), who = asker.weak_from_this(),
                                               then = std::move(then)](auto&&... result) mutable {
    if (auto shown = overlay.lock()) shown->killHUD();
    auto held = who.lock();
    if (held && account::isCurrent(started)) then(std::forward<decltype(result)>(result)...);
  });
}

/// The same for what changes something: whoever goes back meanwhile finds it done, or hears why not.
template <class Asker, class Job, class Then>
void change(Asker& asker, Job job, Then then) {
  busy(asker, std::move(job), [kept = asker.shared_from_this(), then = std::move(then)](auto&&... result) mutable {
    then(std::forward<decltype(result)>(result)...);
  });
}

}  // namespace screens
