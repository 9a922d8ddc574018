#include "square/older/zr_animation_image_view.h"

#include "kit/animation.h"
#include "kit/self.h"

ZRAnimationImageView::ZRAnimationImageView(QRectF frame) : GImageView(frame) {
  setFit(Fit::Fill);
  setClipsToBounds(true);
}

void ZRAnimationImageView::slideIn(const kit::Picture& picture, From from) {
  static constexpr QPointF sides[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
  const QPointF side = sides[int(from)];
  auto next = add<kit::ImageView>(bounds().translated(side.x() * width(), side.y() * height()), picture);
  next->setFit(Fit::Fill);
  kit::animate(
      1.5, [&] { next->setFrame(bounds()); }, kit::guard(this, [this, next, picture](bool) {
        setImage(picture);
        next->removeFromSuperview();
      }));
}
