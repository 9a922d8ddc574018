#pragma once

#include <QPointF>
#include <memory>
#include <vector>

#include "kit/window.h"

namespace support {

/// A window with fingers, a mouse, a keyboard, and time that passes only when told to.
class Phone {
 public:
  explicit Phone(std::shared_ptr<kit::Screen> root);
  ~Phone();

  void pass(double seconds);
  void mouse(QEvent::Type, QPointF at);
  void tap(QPointF);
  void pull(QPointF from, QPointF to, int steps = 10);  // evenly, one step a frame, and leaves the finger down
  void drag(QPointF from, QPointF to, int steps = 10);
  void fingers(QEvent::Type, const std::vector<QPointF>& at);
  void wheel(QPointF at, int notches, Qt::KeyboardModifiers = Qt::NoModifier);
  void press(int key, Qt::KeyboardModifiers = Qt::NoModifier, const QString& text = {});
  void type(const QString& text);

 protected:
  std::unique_ptr<kit::Window> window_;
};

}  // namespace support
