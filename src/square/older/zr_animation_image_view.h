#pragma once

#include "screens/g_image_view.h"

/// A photograph that another one can slide over.
class ZRAnimationImageView : public GImageView {
 public:
  enum class From { Left, Right, Top, Bottom };

  explicit ZRAnimationImageView(QRectF frame);
  void slideIn(const kit::Picture&, From);
};
