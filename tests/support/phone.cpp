#include "tests/support/phone.h"

#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPointingDevice>
#include <QTouchEvent>
#include <QWheelEvent>

#include "kit/device.h"
#include "kit/stage.h"
#include "kit/tasks.h"

namespace support {

constexpr double frame = 1.0 / 60;

Phone::Phone(std::shared_ptr<kit::Screen> root) {
  kit::clock::useManual(true);
  window_ = std::make_unique<kit::Window>(kit::device().screenHeight);
  window_->setRoot(std::move(root));
  window_->show();
  pass(0.1);
}

Phone::~Phone() {
  window_.reset();
  kit::clock::useManual(false);
}

void Phone::pass(double seconds) {
  for (; seconds > 0; seconds -= frame) {
    kit::clock::advance(std::min(frame, seconds));
    QCoreApplication::processEvents();
    window_->stage().run();
  }
}

void Phone::mouse(QEvent::Type type, QPointF at) {
  const auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton;
  QMouseEvent event(type, at, at, type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton, held, Qt::NoModifier);
  QCoreApplication::sendEvent(window_.get(), &event);
}

void Phone::tap(QPointF at) {
  mouse(QEvent::MouseButtonPress, at);
  pass(0.05);
  mouse(QEvent::MouseButtonRelease, at);
  pass(0.5);  // long enough that the next one is no double tap
}

void Phone::pull(QPointF from, QPointF to, int steps) {
  mouse(QEvent::MouseButtonPress, from);
  for (int step = 1; step <= steps; ++step) {
    pass(frame);
    mouse(QEvent::MouseMove, from + (to - from) * step / steps);
  }
}

void Phone::drag(QPointF from, QPointF to, int steps) {
  pull(from, to, steps);
  mouse(QEvent::MouseButtonRelease, to);
}

void Phone::fingers(QEvent::Type type, const std::vector<QPointF>& at) {
  static const QPointingDevice screen("screen", 1, QInputDevice::DeviceType::TouchScreen,
                                      QPointingDevice::PointerType::Finger, QInputDevice::Capability::Position, 5,
                                      0);
  const auto state = type == QEvent::TouchBegin ? QEventPoint::Pressed
                     : type == QEvent::TouchEnd ? QEventPoint::Released
                                                : QEventPoint::Updated;
  QList<QEventPoint> points;
  for (size_t id = 0; id < at.size(); ++id) points << QEventPoint(int(id), state, at[id], at[id]);
  QTouchEvent event(type, &screen, Qt::NoModifier, points);
  QCoreApplication::sendEvent(window_.get(), &event);
}

void Phone::wheel(QPointF at, int notches, Qt::KeyboardModifiers with) {
  QWheelEvent event(at, at, {}, {0, notches * 120}, Qt::NoButton, with, Qt::NoScrollPhase, false);
  QCoreApplication::sendEvent(window_.get(), &event);
}

void Phone::press(int key, Qt::KeyboardModifiers with, const QString& text) {
  for (const auto type : {QEvent::KeyPress, QEvent::KeyRelease}) {
    QKeyEvent event(type, key, with, text);
    QCoreApplication::sendEvent(window_.get(), &event);
  }
}

void Phone::type(const QString& text) {
  for (const QChar each : text) press(each.toUpper().unicode(), Qt::NoModifier, each);
}

}  // namespace support
