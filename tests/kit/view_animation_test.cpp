#include "kit/animation.h"
#include "tests/kit/phone.h"

using namespace kit;

namespace {

class Animations : public Phone {
 protected:
  Animations() : box(page().add<View>(QRectF(0, 100, 20, 20))) { box->setBackground(Qt::red); }

  /// Where the box is to be seen, by its middle.
  double shownAt() { return box->mapToScene({10, 10}).x() - 10; }
  std::function<void(bool)> ended(const QString& name) {
    return [this, name](bool finished) { told << name + (finished ? " finished" : " interrupted"); };
  }
  std::shared_ptr<View> box;
  QStringList told;
};

TEST_F(Animations, TheFrameIsSetAtOnceAndSeenToMove) {
  animate(
      0.4, 0, Curve::Linear,
      [&] {
        box->setFrame({200, 100, 20, 20});
      },
      ended("move"));
  EXPECT_EQ(box->frame().x(), 200);
  EXPECT_EQ(shownAt(), 0);
  pass(0.2);
  EXPECT_NEAR(shownAt(), 100, 5);
  EXPECT_TRUE(told.isEmpty());
  pass(0.25);
  EXPECT_EQ(shownAt(), 200);
  EXPECT_EQ(told.join(", "), "move finished");
}

TEST_F(Animations, ALaterOneTakesOverFromWhatIsSeen) {
  animate(
      0.4, 0, Curve::Linear,
      [&] {
        box->setFrame({200, 100, 20, 20});
      },
      ended("away"));
  pass(0.2);
  animate(
      0.4, 0, Curve::Linear,
      [&] {
        box->setFrame({0, 100, 20, 20});
      },
      ended("back"));
  EXPECT_NEAR(shownAt(), 100, 5);
  pass(0.2);
  EXPECT_NEAR(shownAt(), 50, 5);
  EXPECT_EQ(told.join(", "), "away interrupted");
  box->setFrame({300, 100, 20, 20});
  EXPECT_EQ(shownAt(), 300);
  pass(1);
  EXPECT_EQ(shownAt(), 300);
  EXPECT_EQ(told.join(", "), "away interrupted, back interrupted");
}

TEST_F(Animations, OneThatHasNothingToMoveStillEnds) {
  animate(
      0.3, [] {}, ended("empty"));
  animate(
      0,
      [&] {
        box->setFrame({50, 100, 20, 20});
      },
      ended("at once"));
  EXPECT_EQ(shownAt(), 50);
  const std::weak_ptr<View> gone = box;
  animate(
      0.3, [&] { box->setAlpha(0); }, ended("lost"));
  box->removeFromSuperview();
  box.reset();
  EXPECT_TRUE(gone.expired());
  pass(0.4);
  told.sort();
  EXPECT_EQ(told.join(", "), "at once finished, empty finished, lost interrupted");
}

TEST_F(Animations, SubviewsMoveAlongWithTheirLayout) {
  struct Halves : View {
    using View::View;
    std::shared_ptr<View> right = add<View>();
    void layoutSubviews() override { right->setFrame({width() / 2, 0, width() / 2, height()}); }
  };
  const auto both = page().add<Halves>(QRectF(0, 0, 100, 50));
  pass(0.1);
  animate(0.4, 0, Curve::Linear, [&] { both->setFrame({0, 0, 200, 50}); });
  pass(0.2);
  EXPECT_NEAR(both->right->mapToScene({0, 0}).x(), 75, 3);
  auto gone = page().add<Halves>(QRectF(0, 0, 100, 50));
  animate(0.4, [&] {
    gone->setFrame({0, 0, 200, 50});
    animate(0.2, [&] {
      gone->removeFromSuperview();
      gone.reset();
    });
  });  // lays out only what is still there
}

TEST_F(Animations, AHalfTurnTurns) {
  animate(0.4, 0, Curve::Linear, [&] { box->setTransform(QTransform().rotate(180)); });
  pass(0.2);
  const QPointF corner = box->mapToScene({0, 0}) - QPointF(10, 110);
  EXPECT_NEAR(std::hypot(corner.x(), corner.y()), std::sqrt(200), 0.1) << "it must not shrink on its way";
  EXPECT_GT(corner.x(), 8);
}

TEST_F(Animations, SpinningGoesOnUntilStopped) {
  spin(*box, 1);
  pass(10.25);
  EXPECT_NEAR(box->mapToScene({0, 0}).x(), 20, 1);
  stopAnimations(*box);
  EXPECT_EQ(box->mapToScene({0, 0}), QPointF(0, 100));
  bool over = false;
  spring(*box, {0.1, 0.4, 0.7, 1}, 0.2, [&] { over = true; });
  EXPECT_NEAR(box->mapToScene({0, 0}).x(), 9, 0.1);
  pass(0.1);
  EXPECT_NEAR(box->mapToScene({0, 0}).x(), 10 - 10 * 0.55, 0.6);
  pass(0.15);
  EXPECT_EQ(box->mapToScene({0, 0}).x(), 0);
  EXPECT_TRUE(over);
}

}  // namespace
