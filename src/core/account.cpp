#include "core/account.h"

#include <atomic>
#include <vector>

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "core/session_info.h"

namespace account {
namespace {

std::atomic_int current = 0;

std::vector<std::function<void()>>& listeners() {
  static std::vector<std::function<void()>> all;
  return all;
}

}  // namespace

int generation() { return current; }

void onChange(std::function<void()> forget) { listeners().push_back(std::move(forget)); }

void changeAccount(const std::function<void()>& enter) {
  ++current;
  for (const auto& forget : listeners()) forget();
  session().forgetUser();
  appState().forgetUser();
  ImageFileManager::sharedImageFileManager().clearBGImage();
  if (enter) enter();
}

}  // namespace account
