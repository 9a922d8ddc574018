#include <QRandomGenerator>

#include "kit/window.h"
#include "screens/base_view_controller.h"
#include "tests/shell/drawers_walk.h"

namespace {

constexpr int inPlace = 0, leftOpen = 280, rightOpen = -216;  // the left edge of the centre

struct Slide : DrawersWalk {
  bool byFinger = false;

  void touch(QEvent::Type finger, QEvent::Type mouse, QPointF at) {
    byFinger ? walk->fingers(finger, {at}) : walk->mouse(mouse, at);
  }
  void press(QPointF at) { touch(QEvent::TouchBegin, QEvent::MouseButtonPress, at); }
  void move(QPointF at) { touch(QEvent::TouchUpdate, QEvent::MouseMove, at); }
  void release(QPointF at) { touch(QEvent::TouchEnd, QEvent::MouseButtonRelease, at); }

  /// The first 10 points only begin a drag.
  void pull(QPointF from, double way) {
    const double begin = way > 0 ? 10 : -10;
    press(from);
    move(from + QPointF(begin, 0));
    for (int i = 1; i <= 5; ++i) {
      walk->pass(0.02);
      move(from + QPointF(begin + way * i / 5, 0));
    }
  }
  void drag(QPointF from, double way) {
    pull(from, way);
    release(from + QPointF(way > 0 ? way + 10 : way - 10, 0));
    walk->pass(0.5);
  }
};

}  // namespace

TEST_F(Slide, ADragOpensAndClosesTheDrawers) {
  const struct {
    int start, way, end;
  } drags[] = {
      {inPlace, 60, inPlace},     {inPlace, 61, leftOpen},  {leftOpen, 40, leftOpen},  {leftOpen, -59, leftOpen},
      {leftOpen, -61, inPlace},   {inPlace, -60, inPlace},  {inPlace, -61, rightOpen}, {rightOpen, -20, rightOpen},
      {rightOpen, 59, rightOpen}, {rightOpen, 61, inPlace}, {inPlace, 290, leftOpen},  {leftOpen, -290, inPlace},
  };
  for (const bool finger : {false, true}) {
    byFinger = finger;
    for (const auto& drag : drags) {
      ASSERT_EQ(centre().left(), drag.start);
      const QPointF from(drag.start == rightOpen ? 20 : drag.start == leftOpen ? 300 : 160, 300);
      this->drag(from, drag.way);
      EXPECT_EQ(centre().left(), drag.end) << drag.start << " by " << drag.way;
    }
  }
}

TEST_F(Slide, TheCentreFollowsTheFingerAndCanBeCaughtOnItsWay) {
  pull({30, 300}, 140);
  EXPECT_EQ(centre().left(), 140);
  EXPECT_EQ(centre().width(), 320 * 0.9);
  release({180, 300});
  walk->pass(0.1);
  press({300, 300});
  move({310, 300});
  walk->pass(1);  // held: it waits
  const int held = centre().left();
  EXPECT_GT(held, 140);
  EXPECT_LT(held, leftOpen);
  move(QPointF(310 - held, 300));
  EXPECT_EQ(centre().left(), 0);
  release(QPointF(310 - held, 300));
  walk->pass(0.5);
  EXPECT_EQ(centre(), QRect(0, 0, 320, 568));
}

TEST_F(Slide, ButtonsOpenAndATapOnTheCentreCloses) {
  walk->tap(leftButton);
  EXPECT_EQ(centre().left(), leftOpen);
  EXPECT_TRUE(walk->shows("Mentions"));
  walk->tap(QPointF(300, 200));
  EXPECT_EQ(centre().left(), inPlace);
  EXPECT_FALSE(walk->shows("Mentions"));
  walk->tap(rightButton);
  EXPECT_EQ(centre().left(), rightOpen);
  EXPECT_TRUE(walk->shows("Add friends"));
  walk->press(Qt::Key_Escape);
  walk->pass(0.5);
  EXPECT_EQ(centre().left(), inPlace);
  walk->tap(leftButton);  // the centre takes taps again
  EXPECT_EQ(centre().left(), leftOpen);
}

// Whatever fingers, buttons and the program do, at any moment: once all is quiet the centre rests in one of its
// three places with the drawer that belongs there, and both ways on from there work.
TEST_F(Slide, NeverStaysHalfOpen) {
  shell()->navController->setScreens({std::make_shared<BaseViewController>()});
  for (unsigned seed = 1; seed <= 60; ++seed) {
    QRandomGenerator dice(seed);
    const auto somewhere = [&] { return QPointF(dice.bounded(320), 300 + dice.bounded(200)); };
    byFinger = seed % 2;
    bool down = false;
    for (int step = 0; step < 25; ++step) {
      const int what = dice.bounded(9);
      if (what < 2 && !std::exchange(down, true)) press(somewhere());
      if (what >= 2 && what < 5 && down) move(somewhere());
      if (what == 5 && std::exchange(down, false)) release(somewhere());
      if (what == 6) shell()->action_go2LeftVC();
      if (what == 7) shell()->action_go2FriendVC();
      if (what == 8) dice.bounded(2) ? shell()->jumpHome() : shell()->popRootLeft();
      walk->pass(dice.bounded(0.2));
    }
    if (down) release(somewhere());
    screens::navController()->popTo(shell().get(), false);  // a tap may have led somewhere
    walk->pass(3);
    const int left = centre().left();
    ASSERT_THAT(left, testing::AnyOf(inPlace, leftOpen, rightOpen)) << "seed " << seed;
    EXPECT_EQ(walk->shows("Mentions"), left == leftOpen) << "seed " << seed;
    EXPECT_EQ(walk->shows("Add friends"), left == rightOpen) << "seed " << seed;
    if (left != inPlace) walk->tap(QPointF(left == leftOpen ? 300 : 20, 300));
    ASSERT_EQ(centre().left(), inPlace) << "seed " << seed;
    walk->tap(seed % 3 ? leftButton : rightButton);
    ASSERT_EQ(centre().left(), seed % 3 ? leftOpen : rightOpen) << "seed " << seed;
  }
}
