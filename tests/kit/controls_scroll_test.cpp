#include "kit/button.h"
#include "kit/device.h"
#include "kit/scroll_view.h"
#include "tests/kit/phone.h"

namespace {

using testing::ElementsAre;

class Scrolling : public Phone {
 protected:
  Scrolling() {
    view = page().add<kit::ScrollView>(QRectF(0, 0, 320, 400));
    view->setContentSize({320, 2000});
    view->on_drag_begin = [this] { told << "begin"; };
    view->on_drag_end = [this](bool goesOn) { told << (goesOn ? "end, goes on" : "end"); };
    view->on_rest = [this] { told << "rest"; };
    view->on_animation_end = [this] { told << "animated"; };
    pass(0.1);
  }
  double y() const { return view->offset().y(); }

  std::shared_ptr<kit::ScrollView> view;
  QStringList told;
};

TEST_F(Scrolling, FollowsTheFingerGlidesOnAndComesToRest) {
  pull({160, 300}, {160, 200});
  EXPECT_NEAR(y(), 100, 11) << "all of the way but what a tap may slip";
  EXPECT_TRUE(view->isDragging());
  mouse(QEvent::MouseButtonRelease, {160, 200});
  const double released = y();
  EXPECT_TRUE(view->isDecelerating());
  pass(0.2);
  EXPECT_GT(y(), released + 50);
  pass(5);
  EXPECT_FALSE(view->isDecelerating());
  EXPECT_THAT(told, ElementsAre("begin", "end, goes on", "rest"));
}

TEST_F(Scrolling, AFingerThatRestsBeforeItLetsGoDoesNotThrow) {
  pull({160, 300}, {160, 200});
  pass(0.3);
  const double held = y();
  mouse(QEvent::MouseButtonRelease, {160, 200});
  pass(1);
  EXPECT_EQ(y(), held);
  EXPECT_THAT(told, ElementsAre("begin", "end"));
}

TEST_F(Scrolling, AFingerGoesOnWhereTheContentHasGrownAboveIt) {
  pull({160, 300}, {160, 200});
  const double before = y();
  view->setContentSize({320, 3000});
  view->setOffset({0, before + 1000});
  mouse(QEvent::MouseMove, {160, 190});
  pass(0.02);
  EXPECT_NEAR(y(), before + 1010, 1);
  mouse(QEvent::MouseButtonRelease, {160, 190});
}

TEST_F(Scrolling, GivesWayOverTheEndAndSpringsBackToTheInsets) {
  view->setInsets({0, 50, 0, 0});
  EXPECT_EQ(y(), -50) << "a content at its top stays there";
  pull({160, 100}, {160, 300});
  EXPECT_LT(y(), -80);
  EXPECT_GT(y(), -50 - 190) << "less than the finger's way";
  view->setInsets({0, 110, 0, 0});  // as a list does that begins to refresh
  mouse(QEvent::MouseButtonRelease, {160, 300});
  pass(2);
  EXPECT_EQ(y(), -110);

  drag({160, 100}, {160, 300});
  view->setInsets({0, 2, 0, 0});  // the answer is there before the list has sprung back
  pass(2);
  EXPECT_EQ(y(), -2);

  view->setContentSize({320, 100});  // an empty list, whose only place is its top
  view->setInsets({0, 50, 0, 0});
  view->setOffset({0, -2});
  view->scrollToTop();
  pass(0.1);
  view->setInsets({0, 2, 0, 0});  // while it is still on its way
  pass(2);
  EXPECT_EQ(y(), -2);
}

TEST_F(Scrolling, CatchingAGlidingContentTapsNothing) {
  int taps = 0;
  view->add<kit::Button>(QRectF(0, 0, 320, 2000), [&] { ++taps; });
  drag({160, 300}, {160, 200});
  pass(0.1);
  const double gliding = y();
  mouse(QEvent::MouseButtonPress, {160, 200});
  pass(0.2);
  EXPECT_NEAR(y(), gliding, 5);
  mouse(QEvent::MouseButtonRelease, {160, 200});
  pass(0.5);
  EXPECT_EQ(taps, 0);
  tap({160, 200});
  EXPECT_EQ(taps, 1);
}

TEST_F(Scrolling, PagesRestWholeAndLeaveTheOtherDirectionToTheListAround) {
  auto pages = view->add<kit::ScrollView>(QRectF(0, 100, 320, 200));
  pages->setContentSize({4 * 320, 200});
  pages->setPaging(true);
  drag({300, 200}, {200, 205}, 4);
  pass(2);
  EXPECT_EQ(pages->offset(), QPointF(320, 0)) << "one page, however hard the throw";
  EXPECT_EQ(y(), 0);
  drag({200, 200}, {210, 100});
  pass(3);
  EXPECT_EQ(pages->offset(), QPointF(320, 0));
  EXPECT_GT(y(), 80);
}

TEST_F(Scrolling, WheelAndKeysCountAsDrags) {
  wheel({160, 200}, -2);
  pass(1);
  EXPECT_EQ(y(), 120);
  EXPECT_THAT(told, ElementsAre("begin", "end"));
  wheel({160, 200}, 1);
  pass(0.05);
  view->setOffset({0, y() + 100});  // as a list does that gets rows above
  pass(1);
  EXPECT_NEAR(y(), 160, 0.01);
  press(Qt::Key_PageDown);
  pass(1);
  EXPECT_GT(y(), 400);
  press(Qt::Key_End);
  pass(1);
  EXPECT_EQ(y(), 1600);
  wheel({160, 200}, -2);
  pass(1);
  EXPECT_EQ(y(), 1600);
}

TEST_F(Scrolling, TheStatusBandLeadsToTheTop) {
  view->setOffset({0, 900});
  tap({160, 10});
  EXPECT_EQ(y(), 0);
  EXPECT_THAT(told, ElementsAre("animated"));
}

TEST_F(Scrolling, TheStatusBandShowsThatTheServerIsAsked) {
  const auto shows = [this] {
    QCoreApplication::processEvents();
    const auto& signs = window->statusBandView().subviews();
    return std::ranges::any_of(signs, [](const auto& sign) { return !sign->isHidden(); });
  };
  EXPECT_FALSE(shows());
  for (const bool begins : {true, true, false}) kit::networkBusy(begins);
  EXPECT_TRUE(shows());
  kit::networkBusy(false);
  EXPECT_FALSE(shows());
}

TEST_F(Scrolling, ShrinkingContentTakesTheOffsetAlong) {
  view->setOffset({0, 1500});
  view->setContentSize({320, 1000});
  EXPECT_EQ(y(), 600);
  view->scrollTo({0, 100, 320, 50}, false);
  EXPECT_EQ(y(), 100) << "just far enough";
}

TEST_F(Scrolling, ZoomKeepsWhatIsInTheMiddle) {
  auto picture = view->add<kit::View>(QRectF(0, 0, 320, 400));
  view->setContentSize({320, 400});
  view->setZoom(1, 4);
  view->zoomed = [&] { return picture.get(); };
  view->setZoomScale(2);
  EXPECT_EQ(picture->frame(), QRectF(0, 0, 640, 800));
  EXPECT_EQ(view->offset(), QPointF(160, 200));
  view->setZoomScale(9);
  EXPECT_EQ(view->zoomScale(), 4);
  view->setZoomScale(1);
  view->setFrame({0, 100, 320, 400});
  wheel({0, 100}, 1, Qt::ControlModifier);
  EXPECT_EQ(view->offset(), QPointF(0, 0)) << "what lies under the pointer stays there";
}

TEST_F(Scrolling, TwoFingersZoomAndOneScrolls) {
  auto picture = view->add<kit::View>(QRectF(0, 0, 320, 400));
  view->setContentSize({320, 400});
  view->setZoom(1, 4);
  view->zoomed = [&] { return picture.get(); };
  fingers(QEvent::TouchBegin, {{140, 200}, {180, 200}});
  for (const double spread : {20.0, 30.0, 40.0})
    fingers(QEvent::TouchUpdate, {{160 - spread, 200}, {160 + spread, 200}});
  fingers(QEvent::TouchEnd, {{120, 200}, {200, 200}});
  pass(1);
  EXPECT_NEAR(view->zoomScale(), 2, 0.01);
  EXPECT_NEAR(view->offset().x(), 160, 1) << "what lay between the fingers stays there";
  fingers(QEvent::TouchBegin, {{160, 300}});
  for (const double y : {290.0, 270.0, 250.0}) fingers(QEvent::TouchUpdate, {{160, y}});
  EXPECT_GT(y(), 210);
  fingers(QEvent::TouchEnd, {{160, 250}});
  pass(3);
  view->setZoom(2, 2);
  view->setOffset({0, 0});
  fingers(QEvent::TouchBegin, {{140, 300}, {180, 300}});
  for (const double y : {290.0, 270.0, 250.0}) fingers(QEvent::TouchUpdate, {{140, y}, {180, y}});
  EXPECT_GT(y(), 20) << "where there is no zoom, two fingers scroll too";
  fingers(QEvent::TouchEnd, {{140, 250}, {180, 250}});
}

}  // namespace
