#include "core/account.h"

#include <atomic>
#include <vector>

#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/files.h"

namespace account {
namespace {

std::atomic_int current = 0;
thread_local int workingFor = -1;  // the generation; -1: nobody in particular

std::vector<std::function<void()>>& listeners() {
  static std::vector<std::function<void()>> all;
  return all;
}

}  // namespace

int generation() { return current; }

Behalf::Behalf(int since) : before_(std::exchange(workingFor, since)) {}
Behalf::~Behalf() { workingFor = before_; }
bool isPast() { return workingFor >= 0 && !isCurrent(workingFor); }

QString fileOf(const QString& userId, const QString& ending) {
  if (userId.isEmpty()) return {};
  return kit::documentsFolder() + '/' + core::encodeToPercentEscapeString(userId) + ending;
}

void onChange(std::function<void()> forget) { listeners().push_back(std::move(forget)); }

void changeAccount(const std::function<void()>& enter) {
  ++current;
  const QString leaving = session().userID();
  for (const auto& forget : listeners()) forget();
  session().forgetUser();
  appState().forgetUser();
  preferences().forgetUser(leaving);
  lists::forgetUser();
  ImageFileManager::sharedImageFileManager().clearBGImage();
  if (enter) enter();
  preferences().welcomeUser(session().userID());
}

}  // namespace account
