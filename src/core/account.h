#pragma once

#include <QString>
#include <functional>
#include <memory>
#include <type_traits>

#include "kit/tasks.h"

/// Who is signed in can change while work is under way. Each change begins a new generation; whatever was
/// started in an older one must not touch what belongs to the user.
namespace account {

int generation();  // any thread
inline bool isCurrent(int since) { return since == generation(); }

/// Where something of one user is kept in the documents folder; null: it is nobody's. Any thread.
QString fileOf(const QString& userId, const QString& ending);

/// Called on the main thread in each change of account, before the new user's data is set: let go of
/// everything that belongs to the one before. Each room registers once, at start.
void onChange(std::function<void()> forget);

/// What belongs to the signed-in user: empty again for the next. Main thread; made once, as a static.
template <class Value>
struct OfUser {
  OfUser() {
    onChange([this] { value = {}; });
  }
  OfUser(const OfUser&) = delete;
  Value value;
};

/// The one road for login, logout, switching and adding: begins a new generation, lets every room forget,
/// clears the session, then runs `enter`, which sets the new user's data (or nothing, for a logout).
void changeAccount(const std::function<void()>& enter = {});

/// What a worker does while one of these lives is done for the user of that generation. Once another has come,
/// it may have a part of what it sends from each: no command is sent any more.
class Behalf {
 public:
  explicit Behalf(int since);
  ~Behalf();
  Behalf(const Behalf&) = delete;
  Behalf& operator=(const Behalf&) = delete;

 private:
  const int before_;
};
bool isPast();  // the user for whom this thread works has gone

/// The job, done for whoever is signed in now.
template <class Job>
auto forUser(Job job) {
  return [since = generation(), job = std::move(job)]() mutable {
    const Behalf user(since);
    return job();
  };
}

/// As kit::work, but `then` is dropped when another user has come meanwhile.
template <class Job, class Then>
void work(Job job, Then then) {
  const int started = generation();
  if constexpr (std::is_void_v<std::invoke_result_t<Job>>)
    kit::work(forUser(std::move(job)), [started, then = std::move(then)]() mutable {
      if (isCurrent(started)) then();
    });
  else
    kit::work(forUser(std::move(job)), [started, then = std::move(then)](auto&& result) mutable {
      if (isCurrent(started)) then(std::forward<decltype(result)>(result));
    });
}

}  // namespace account
