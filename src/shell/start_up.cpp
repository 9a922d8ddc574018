#include "shell/start_up.h"

#include "core/app_state.h"
#include "kit/lifecycle.h"
#include "kit/window.h"
#include "shell/open.h"

namespace shell {

void startApp(kit::Window& window, const Call& call) {
  appState().readDevice();
  appState().bolSendToken = true;
  kit::followLifecycle(window);
  if (!call.link.isEmpty()) thirdAppLanch(call.link);
}

void answerCall(const Call& call) {
  kit::Window* window = kit::Window::main();
  window->raise();
  window->requestActivate();
  if (!call.link.isEmpty()) thirdAppLanch(call.link);
}

}  // namespace shell
