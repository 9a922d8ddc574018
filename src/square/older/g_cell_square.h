#pragma once

#include <QJsonObject>

#include "kit/tasks.h"
#include "square/older/zr_animation_image_view.h"

/// A section of the square: the first of its photographs that comes, which slides in again now and then.
class GCellSquare : public kit::View {
 public:
  GCellSquare(QRectF frame, const QJsonObject& section);

 private:
  void loadNext();
  void animation();

  const QJsonObject squareData_;
  int index_ = -1;  // of the photograph under way
  std::shared_ptr<void> wanted_;
  std::shared_ptr<ZRAnimationImageView> defaultImg_;
  kit::Timer timer_;
};
