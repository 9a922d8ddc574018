#include "people/nobody_view.h"

#include "screens/view_extras.h"

NobodyView::NobodyView(double top, const char* name, const QString& text) {
  const kit::Picture picture = kit::Picture::named(name);
  const double wide = picture.size().width(), high = picture.size().height();
  setFrame({0, top, kit::screenWidth, high + 70});
  setTouchable(false);
  screens::buildImage2(*this, picture, {(width() - wide) / 2, 0, wide, high});
  auto label =
      add<kit::Label>(QRectF(20, high + 10, width() - 40, 45), text, kit::font(14), kit::look::secondText);
  label->setAlignment(Qt::AlignHCenter);
  label->setLines(2);
}
