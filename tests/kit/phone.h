#pragma once

#include <gmock/gmock.h>

#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPointingDevice>
#include <QTouchEvent>
#include <QWheelEvent>

#include "kit/stage.h"
#include "kit/tasks.h"
#include "kit/window.h"

/// A window with an empty page, a finger, a keyboard, and time that passes only when told to.
class Phone : public testing::Test {
 protected:
  Phone() {
    kit::clock::useManual(true);
    window = std::make_unique<kit::Window>();
    window->setRoot(std::make_shared<kit::Screen>());
    window->show();
    pass(0.1);
  }
  ~Phone() override {
    window.reset();
    kit::clock::useManual(false);
  }

  kit::View& page() { return *window->root()->view(); }

  void pass(double seconds) {
    for (constexpr double frame = 1.0 / 60; seconds > 0; seconds -= frame) {
      kit::clock::advance(std::min(frame, seconds));
      QCoreApplication::processEvents();
      window->stage().run();
    }
  }

  void mouse(QEvent::Type type, QPointF at) {
    const auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton;
    QMouseEvent event(type, at, at, type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton, held,
                      Qt::NoModifier);
    QCoreApplication::sendEvent(window.get(), &event);
  }
  void tap(QPointF at) {
    mouse(QEvent::MouseButtonPress, at);
    pass(0.05);
    mouse(QEvent::MouseButtonRelease, at);
    pass(0.5);  // long enough that the next one is no double tap
  }
  /// Moves evenly, one step a frame, and leaves the finger down.
  void pull(QPointF from, QPointF to, int steps = 10) {
    mouse(QEvent::MouseButtonPress, from);
    for (int step = 1; step <= steps; ++step) {
      pass(1.0 / 60);
      mouse(QEvent::MouseMove, from + (to - from) * step / steps);
    }
  }
  void drag(QPointF from, QPointF to, int steps = 10) {
    pull(from, to, steps);
    mouse(QEvent::MouseButtonRelease, to);
  }
  void fingers(QEvent::Type type, const std::vector<QPointF>& at) {
    static const QPointingDevice screen("screen", 1, QInputDevice::DeviceType::TouchScreen,
                                        QPointingDevice::PointerType::Finger, QInputDevice::Capability::Position,
                                        5, 0);
    const auto state = type == QEvent::TouchBegin ? QEventPoint::Pressed
                       : type == QEvent::TouchEnd ? QEventPoint::Released
                                                  : QEventPoint::Updated;
    QList<QEventPoint> points;
    for (size_t id = 0; id < at.size(); ++id) points << QEventPoint(int(id), state, at[id], at[id]);
    QTouchEvent event(type, &screen, Qt::NoModifier, points);
    QCoreApplication::sendEvent(window.get(), &event);
  }
  void wheel(QPointF at, int notches, Qt::KeyboardModifiers with = Qt::NoModifier) {
    QWheelEvent event(at, at, {}, {0, notches * 120}, Qt::NoButton, with, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(window.get(), &event);
  }
  void press(int key, Qt::KeyboardModifiers with = Qt::NoModifier, const QString& text = {}) {
    for (const auto type : {QEvent::KeyPress, QEvent::KeyRelease}) {
      QKeyEvent event(type, key, with, text);
      QCoreApplication::sendEvent(window.get(), &event);
    }
  }
  void type(const QString& text) {
    for (const QChar each : text) press(each.toUpper().unicode(), Qt::NoModifier, each);
  }

  std::unique_ptr<kit::Window> window;
};
