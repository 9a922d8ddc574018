#include "screens/try_again.h"

#include "kit/image_view.h"
#include "kit/text_table.h"
#include "screens/zr_controller.h"

namespace screens {

void offerToTryAgain(ZRController& page, const Reply& why, std::function<void()> load) {
  const kit::View& whole = *page.view();
  const double wide = whole.width();
  auto button = page.view()->add<kit::Button>(QRectF(0, whole.height() / 2 - 60, wide, 110));
  button->add<kit::ImageView>(QRectF(wide / 2 - 20, 0, 40, 40), kit::Picture::named("list_failed"))
      ->setTouchable(false);
  const QString text = why.message().isEmpty() ? kit::localized("TKN_APPLICATION_NETWORKINVALID") : why.message();
  auto label =
      button->add<kit::Label>(QRectF(30, 50, wide - 60, 60), text + '\n' + kit::localized("TKN_TAP_TO_TRY_AGAIN"),
                              kit::font(14), kit::look::secondText);
  label->setAlignment(Qt::AlignHCenter);
  label->setLines(3);
  label->setTouchable(false);
  button->on_tap = [button = button.get(), load = std::move(load)] {
    button->removeFromSuperview();
    load();
  };
}

}  // namespace screens
