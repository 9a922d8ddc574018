#include "screens/empty_state.h"

#include "kit/image_view.h"
#include "kit/label.h"

namespace screens {

std::shared_ptr<kit::View> makeEmptyState(const char* picture, const QString& text, double top, double width,
                                          QColor color) {
  constexpr double side = 78, margin = 30;
  auto view = kit::make<kit::View>(QRectF(0, top, width, side + 70));
  view->setTouchable(false);
  view->add<kit::ImageView>(QRectF((width - side) / 2, 0, side, side), kit::Picture::named(picture));
  auto label = view->add<kit::Label>(QRectF(margin, side + 5, width - 2 * margin, 60), text, kit::font(14), color);
  label->setAlignment(Qt::AlignHCenter);
  label->setLines(3);
  return view;
}

}  // namespace screens
