#include "screens/try_again.h"

#include "kit/text_table.h"
#include "screens/empty_state.h"
#include "screens/zr_controller.h"

namespace screens {

void offerToTryAgain(ZRController& page, const Reply& why, std::function<void()> load) {
  const kit::View& whole = *page.view();
  const double wide = whole.width();
  auto button = page.view()->add<kit::Button>(QRectF(0, whole.height() / 2 - 80, wide, 150));
  const QString text = why.message().isEmpty() ? kit::localized("TKN_APPLICATION_NETWORKINVALID") : why.message();
  button->addSubview(makeEmptyState("list_failed", text + '\n' + kit::localized("TKN_TAP_TO_TRY_AGAIN"), 0, wide));
  button->on_tap = [button = button.get(), load = std::move(load)] {
    button->removeFromSuperview();
    load();
  };
}

}  // namespace screens
