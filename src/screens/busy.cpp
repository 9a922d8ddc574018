#include "screens/busy.h"

#include "kit/text_table.h"
#include "kit/window.h"

namespace screens {

std::weak_ptr<ZRHudViewController> cover(kit::Screen& screen) {
  auto overlay = kit::make<ZRHudViewController>();
  overlay->presentHUD(kit::localized("TKN_LANDING_PROCESSING"), *screen.view());
  return overlay;
}

std::weak_ptr<ZRHudViewController> cover(kit::View& view) {
  kit::Window* window = view.phoneWindow() ? view.phoneWindow() : kit::Window::main();
  auto screen = window ? window->topScreen() : nullptr;
  return screen ? cover(*screen) : std::weak_ptr<ZRHudViewController>();
}

}  // namespace screens
