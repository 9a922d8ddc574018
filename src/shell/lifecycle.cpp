#include "shell/lifecycle.h"

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/events.h"
#include "kit/push.h"
#include "messages/open.h"
#include "shell/daily_refresh.h"
#include "shell/main_screens.h"
#include "shell/news.h"
#include "shell/prompts.h"

namespace shell {
namespace {

constexpr qint64 day = 86'400;

void applicationDidBecomeActive() {
  ZRAppState& now = appState();
  now.bolInBackground = false;
  now.badgeNum = kit::push::badge();
  if (now.badgeNum > 0) rungetNewMessage();
  if (std::exchange(now.bolPassActive, true)) openPushedPost();
  if (now.lastLaunch.secsTo(QDateTime::currentDateTime()) > day) {
    now.lastLaunch = QDateTime::currentDateTime();
    getQuick();
    getUpgrade();
  }
  askForRating();
  if (now.badgeNum != 0) messages::lookForMessages();
}

void hear(kit::Lifecycle what) {
  switch (what) {
    case kit::Lifecycle::ResignActive:
      kit::push::setBadge(appState().badgeNum);
      session().isAppDidReceiveMemoryWarning = false;
      break;
    case kit::Lifecycle::Background:
      appState().bolInBackground = true;
      break;
    case kit::Lifecycle::Active:
      applicationDidBecomeActive();
      break;
    case kit::Lifecycle::Terminate:
      ImageFileManager::sharedImageFileManager().clearProcessedImageBuffer();
      break;
    case kit::Lifecycle::MemoryWarning:
      session().isAppDidReceiveMemoryWarning = appState().memoryWarning = true;
      break;
    case kit::Lifecycle::Foreground:
      break;
  }
}

}  // namespace

std::shared_ptr<void> followLifecycle() { return kit::onLifecycle(hear); }

}  // namespace shell
