#include "screens/older/zr_button.h"

ZRButton::ZRButton(QRectF frame)
    : titleText(add<kit::Label>(QRectF(), QString(), kit::font(13, true), Qt::black)) {
  titleText->setAlignment(Qt::AlignHCenter);
  setImageInsets({0, -5, 0, 5});
  setFrame(frame);
}

void ZRButton::setFrame(QRectF frame) {
  titleText->setFrame({0, frame.height() - 15, frame.width(), 13});
  frame.setHeight(44);
  Button::setFrame(frame);
}
