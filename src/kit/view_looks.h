#pragma once

#include <QMatrix4x4>

#include "kit/gesture.h"
#include "kit/view.h"

namespace kit {

/// Turns and scales an item about its centre, whatever its size is.
class CenterTransform : public QQuickTransform {
 public:
  explicit CenterTransform(View& view) : view_(view) { appendToItem(&view); }
  QTransform shown;
  bool isTurned() const { return shown.type() > QTransform::TxTranslate; }
  void show(const QTransform& now) {
    shown = now;
    update();
  }
  void applyTo(QMatrix4x4* matrix) const override {
    const QSizeF size = view_.QQuickItem::size();
    matrix->translate(float(size.width() / 2), float(size.height() / 2));
    *matrix *= QMatrix4x4(shown);
    matrix->translate(float(-size.width() / 2), float(-size.height() / 2));
  }

 private:
  View& view_;
};

struct View::Looks {
  double cornerRadius = 0, borderWidth = 0, shadowBlur = 0;
  QColor borderColor, shadowColor;
  QSizeF shadowOffset;
  bool clips = false, flattened = false;
  Picture backdrop;       // given by setBackground(Picture)
  Picture panel, shadow;  // made for the corners, the border and the shadow
  QTransform transform;
  std::unique_ptr<CenterTransform> turned;
  std::vector<std::shared_ptr<Gesture>> gestures;
};

}  // namespace kit
