#include <QPointingDevice>
#include <QTouchEvent>

#include "kit/button.h"
#include "kit/controls.h"
#include "kit/gesture.h"
#include "kit/scroll_view.h"
#include "tests/kit/phone.h"

using namespace kit;

namespace {

/// Writes down what happens, in the order it does.
class Touches : public Phone {
 protected:
  std::function<void()> note(const QString& what) {
    return [this, what] { told << what; };
  }
  std::shared_ptr<Button> button(View& in, QRectF frame) {
    auto made = in.add<Button>(frame, note("tap"));
    made->on_down = note("down");
    made->on_up_outside = note("outside");
    return made;
  }
  std::string take() { return std::exchange(told, {}).join(", ").toStdString(); }
  QStringList told;
};

TEST_F(Touches, AButtonIsPressedWhereTheFingerLeavesIt) {
  const auto one = button(page(), {100, 100, 80, 40});
  tap({120, 120});
  EXPECT_EQ(take(), "down, tap");
  drag({120, 120}, {200, 120});
  EXPECT_EQ(take(), "down, tap") << "a finger is wide";
  drag({120, 120}, {280, 120});
  EXPECT_EQ(take(), "down, outside");
  one->setEnabled(false);
  tap({120, 120});
  EXPECT_EQ(take(), "");
}

TEST_F(Touches, ADragAlongAListIsNoTapOnItsRows) {
  auto list = page().add<ScrollView>(QRectF(0, 100, 320, 300));
  button(*list, {0, 0, 320, 50});
  auto knob = list->add<Switch>(QPointF(10, 60));
  knob->on_change = note("switched");
  for (const QPointF to : {QPointF(40, 120), QPointF(100, 140), QPointF(100, 108)}) {
    drag({100, 120}, to);
    EXPECT_EQ(take(), "down, outside") << to.x() << ", " << to.y();
  }
  drag({100, 120}, {106, 122});
  EXPECT_EQ(take(), "down, tap") << "no finger is quite still";
  drag({25, 175}, {55, 175});
  EXPECT_EQ(take(), "switched") << "a switch is also pushed";
}

TEST_F(Touches, ATapMayTakeItsOwnButtonAway) {
  auto one = button(page(), {100, 100, 80, 40});
  one->on_tap = [&] {
    page().removeAllSubviews();
    one.reset();
    told << "gone";
  };
  tap({120, 120});
  EXPECT_EQ(take(), "down, gone");
}

TEST_F(Touches, TheRowAroundAButtonOutlivesItsTap) {
  std::weak_ptr<View> row = page().add<View>(QRectF(0, 100, 320, 40));
  const auto one = button(*row.lock(), {100, 0, 80, 40});
  one->on_tap = [&] {  // as a row's own code, which goes on once the row has been replaced
    page().removeAllSubviews();
    told << (row.expired() ? "too early" : "still there");
  };
  tap({120, 120});
  EXPECT_EQ(take(), "down, still there");
  EXPECT_TRUE(row.expired());
}

TEST_F(Touches, AButtonTakenAwayUnderTheFingerIsNotTapped) {
  const auto one = button(page(), {100, 100, 80, 40});
  mouse(QEvent::MouseButtonPress, {120, 120});
  one->removeFromSuperview();
  mouse(QEvent::MouseButtonRelease, {20, 20});
  EXPECT_EQ(take(), "down, outside");
}

TEST_F(Touches, FingersDoWhatTheMouseDoes) {
  button(page(), {100, 100, 80, 40});
  const QPointingDevice screen("screen", 1, QInputDevice::DeviceType::TouchScreen,
                               QPointingDevice::PointerType::Finger, QInputDevice::Capability::Position, 10, 0);
  const auto finger = [&](QEvent::Type type, QEventPoint::State state, QPointF at) {
    QTouchEvent event(type, &screen, Qt::NoModifier, {QEventPoint(1, state, at, at)});
    QCoreApplication::sendEvent(window, &event);
  };
  finger(QEvent::TouchBegin, QEventPoint::Pressed, {120, 120});
  finger(QEvent::TouchUpdate, QEventPoint::Updated, {125, 120});
  finger(QEvent::TouchEnd, QEventPoint::Released, {125, 120});
  EXPECT_EQ(take(), "down, tap");
  finger(QEvent::TouchBegin, QEventPoint::Pressed, {120, 120});
  QTouchEvent cancelled(QEvent::TouchCancel, &screen);
  QCoreApplication::sendEvent(window, &cancelled);
  EXPECT_EQ(take(), "down, outside");
  finger(QEvent::TouchBegin, QEventPoint::Pressed, {120, 120});
  finger(QEvent::TouchEnd, QEventPoint::Released, {120, 120});
  EXPECT_EQ(take(), "down, tap");
}

TEST_F(Touches, TheGestureThatBeginsHasTheTouch) {
  button(page(), {100, 100, 80, 40});
  page().addGesture(std::make_shared<TapGesture>(note("tap on the page")));
  page().addGesture(std::make_shared<PanGesture>([&](PanGesture& pan) {
    if (pan.state() == Gesture::State::Began) told << "pan";
  }));
  tap({10, 300});
  EXPECT_EQ(take(), "tap on the page");
  tap({120, 120});
  EXPECT_EQ(take(), "down, tap") << "a button keeps its taps";
  drag({120, 120}, {140, 120});
  EXPECT_EQ(take(), "down, outside, pan");
}

TEST_F(Touches, ASidewaysPanLivesWithAListThatScrolls) {
  const auto list = page().add<ScrollView>(QRectF(0, 0, 320, 500));
  list->setContentSize({320, 2000});
  button(*list, {100, 100, 80, 40});
  double moved = 0;
  auto sideways = std::make_shared<PanGesture>([&](PanGesture& pan) { moved = pan.translation().x(); },
                                               PanGesture::Axis::Horizontal);
  page().addGesture(sideways);

  drag({120, 120}, {122, 60});
  EXPECT_GT(list->offset().y(), 30);
  EXPECT_EQ(moved, 0);
  pass(3);
  list->setOffset({0, 0});
  drag({120, 120}, {220, 124});
  EXPECT_EQ(list->offset().y(), 0);
  EXPECT_GT(moved, 80);

  moved = 0;
  sideways->should_begin = [] { return false; };
  drag({120, 120}, {220, 124});
  EXPECT_EQ(moved, 0);
}

TEST_F(Touches, SingleAndDoubleTap) {
  page().addGesture(std::make_shared<TapGesture>(note("one")));
  page().addGesture(std::make_shared<TapGesture>(note("two"), 2));
  for (int i = 0; i < 2; ++i) {
    mouse(QEvent::MouseButtonPress, {50, 50});
    mouse(QEvent::MouseButtonRelease, {50, 50});
    pass(0.1);
  }
  EXPECT_EQ(take(), "one, two") << "the single tap acts at once";
}

TEST_F(Touches, LongPressBeginsByItself) {
  page().addGesture(
      std::make_shared<LongPressGesture>([&](Gesture::State state) { told << QString::number(int(state)); }, 0.6));
  tap({50, 50});
  EXPECT_EQ(take(), "");
  mouse(QEvent::MouseButtonPress, {50, 50});
  pass(0.7);
  EXPECT_EQ(take(), std::to_string(int(Gesture::State::Began)));
  mouse(QEvent::MouseButtonRelease, {50, 50});
  EXPECT_EQ(take(), std::to_string(int(Gesture::State::Ended)));
}

TEST_F(Touches, Swipes) {
  for (const auto& [to, name] : {std::pair(SwipeGesture::Direction::Left, "left"),
                                 {SwipeGesture::Direction::Right, "right"},
                                 {SwipeGesture::Direction::Up, "up"},
                                 {SwipeGesture::Direction::Down, "down"}})
    page().addGesture(std::make_shared<SwipeGesture>(to, note(name)));
  drag({200, 200}, {100, 205});
  drag({200, 200}, {300, 205});
  drag({200, 200}, {205, 100});
  drag({200, 200}, {205, 300});
  drag({200, 200}, {260, 260});
  EXPECT_EQ(take(), "left, right, up, down");
}

TEST_F(Touches, WhatLiesAboveBlocksMouseWheelAndEscape) {
  const auto list = page().add<ScrollView>(QRectF(0, 0, 320, 500));
  list->setContentSize({320, 2000});
  button(*list, {100, 100, 80, 40});
  const auto blocker = window->overlay().add<View>(window->overlay().bounds());
  tap({120, 120});
  wheel({120, 120}, -3);
  pass(1);
  EXPECT_EQ(take(), "");
  EXPECT_EQ(list->offset().y(), 0);
  blocker->removeFromSuperview();
  wheel({120, 120}, -3);
  pass(1);
  EXPECT_GT(list->offset().y(), 0);
}

}  // namespace
