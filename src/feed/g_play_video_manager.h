#pragma once

#include <QString>
#include <functional>
#include <memory>

#include "kit/forward.h"
#include "kit/tasks.h"

/// The one film that plays at a time, over the picture it belongs to. It ends when most of that picture has left
/// the screen, for whatever reason. Main thread.
class GPlayVideoManager {
 public:
  static GPlayVideoManager& sharePlayer();

  enum State { Idle, Loading, Playing };
  /// Fetches the film first, if it must. `changed` hears how it goes; a film that can't be had ends with Idle.
  void play(const QString& url, const std::shared_ptr<kit::View>& over, std::function<void(State)> changed);
  void clearPlayUrl();  // whatever plays

  const QString& playUrl() const { return playUrl_; }  // null: none

 private:
  void start(const QString& file);
  void tell(State);
  bool isInSight() const;

  QString playUrl_;
  std::weak_ptr<kit::View> over_;
  std::function<void(State)> changed_;
  std::shared_ptr<kit::VideoView> film_;
  kit::Timer watch_;
  int turn_ = 0;  // a film that arrives late belongs to an older one
};
