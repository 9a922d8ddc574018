#pragma once

#include "kit/view.h"

namespace kit {

/// Draws views with a painter, where they can't be on the screen by themselves: in snapshots, in groups that
/// fade as one, and under round corners.
class ViewPainter {
 public:
  static void paint(View&, QPainter&);                       // in the superview's coordinates
  static Picture whole(View&, double ratio, QRectF& place);  // with everything below it, not faded

 private:
  static void paintInside(View&, QPainter&);
  static QRectF extent(const View&);
};

/// A picture of `area`, which grows to whole pixels. The painter works in the area's own coordinates.
Picture drawn(QRectF& area, double ratio, const std::function<void(QPainter&)>& draw,
              bool isSolid = false);  // draw() fills all of it

/// What lies behind a view's content, stretchable where its size allows.
Picture panel(QSizeF size, double radius, QColor fill, double border, QColor borderColor, double ratio);
Picture shadow(QSizeF size, double radius, QColor color, double blur, double ratio);
void blur(QImage&, double pixels);

}  // namespace kit
