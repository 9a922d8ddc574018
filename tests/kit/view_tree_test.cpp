#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "tests/kit/phone.h"

using namespace kit;

namespace {

class Views : public Phone {
 protected:
  QColor colorAt(QPointF at) { return window->picture().pixelColor((at * window->ratio()).toPoint()); }
};

TEST_F(Views, TouchesGoToTheTopmostViewThatTakesThem) {
  const auto box = page().add<View>(QRectF(50, 100, 100, 100));
  const auto below = box->add<View>(QRectF(0, 0, 60, 60));
  const auto above = box->add<View>(QRectF(30, 30, 60, 60));
  const auto badge = box->add<View>(QRectF(80, -20, 40, 40));  // hangs out to the top right
  const auto hit = [&](double x, double y) { return window->hitTest({x, y}); };

  EXPECT_EQ(hit(60, 110), below.get());
  EXPECT_EQ(hit(100, 150), above.get());
  EXPECT_EQ(hit(135, 105), badge.get());
  EXPECT_EQ(hit(135, 90), &page()) << "what hangs out of its parent is seen, but takes no touches there";
  for (const auto& letGo : {std::function<void()>([&] { above->setHidden(true); }),
                            {[&] {
                              above->setHidden(false);
                              above->setAlpha(0);
                            }},
                            {[&] {
                              above->setAlpha(1);
                              above->setTouchable(false);
                            }}}) {
    letGo();
    EXPECT_EQ(hit(85, 135), below.get());
  }
  above->setTouchable(true);
  box->sendToBack(above.get());
  EXPECT_EQ(hit(85, 135), below.get());
  box->setTransform(QTransform::fromScale(0.5, 0.5));
  EXPECT_EQ(hit(60, 110), &page());
  EXPECT_EQ(hit(80, 130), below.get());
}

TEST_F(Views, PartsOutsideTheParentAreSeenUnlessItClips) {
  const auto box = page().add<View>(QRectF(50, 100, 100, 100));
  box->add<View>(QRectF(80, -20, 40, 40))->setBackground(Qt::red);
  EXPECT_EQ(colorAt({160, 85}), QColor(Qt::red));
  box->setClipsToBounds(true);
  EXPECT_NE(colorAt({160, 85}), QColor(Qt::red));
  EXPECT_EQ(colorAt({145, 105}), QColor(Qt::red));
}

TEST_F(Views, RoundCornersCutWhatIsInside) {
  const auto box = page().add<View>(QRectF(50, 100, 100, 100));
  box->setCornerRadius(50);
  box->setClipsToBounds(true);
  const auto inside = box->add<View>(QRectF(0, 0, 100, 100));
  inside->setBackground(Qt::red);
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::red));
  EXPECT_NE(colorAt({55, 105}), QColor(Qt::red));
  inside->setBackground(Qt::blue);  // a change deep inside is seen too
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::blue));
  const auto moved = inside->add<View>(QRectF(0, 0, 20, 20));
  moved->setBackground(Qt::green);
  moved->setFrame({40, 40, 20, 20});
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::green));
  moved->removeFromSuperview();
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::blue));
  QImage image(20, 20, QImage::Format_RGB32);
  image.fill(Qt::green);
  const auto picture = inside->add<ImageView>(QRectF(40, 40, 20, 20), Picture(image));
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::green));
  page().addSubview(picture);  // which now has to show itself
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::blue));
  EXPECT_EQ(colorAt({50, 50}), QColor(Qt::green));
  box->removeAllSubviews();
  EXPECT_NE(colorAt({100, 150}), QColor(Qt::blue));

  const auto list = page().add<ScrollView>(QRectF(50, 300, 100, 100));
  list->setCornerRadius(10);
  list->setContentSize({100, 200});
  list->add<View>(QRectF(0, 100, 100, 100))->setBackground(Qt::red);
  EXPECT_NE(colorAt({100, 350}), QColor(Qt::red));
  list->setOffset({0, 100});
  EXPECT_EQ(colorAt({100, 350}), QColor(Qt::red));
}

TEST_F(Views, ARoundViewRecolouredWhileHiddenComesBackInItsNewColour) {
  const auto view = page().add<View>(QRectF(50, 100, 100, 100));
  view->setCornerRadius(10);
  view->setBackground(Qt::red);
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::red));
  view->setHidden(true);
  view->setBackground(Qt::blue);
  pass(0.1);
  view->setHidden(false);
  EXPECT_EQ(colorAt({100, 150}), QColor(Qt::blue));
}

TEST_F(Views, AGroupFadesAsOne) {
  const auto group = page().add<View>(QRectF(50, 100, 100, 100));
  page().setBackground(Qt::white);
  group->setBackground(Qt::black);
  group->add<View>(QRectF(0, 0, 50, 50))->setBackground(Qt::red);
  group->setAlpha(0.5);
  EXPECT_LT(colorAt({60, 110}).green(), 100) << "the black behind the red shows through";
  group->setFlattened(true);
  EXPECT_NEAR(colorAt({60, 110}).green(), 128, 3);
  EXPECT_NEAR(colorAt({60, 110}).red(), 255, 3);
  group->setAlpha(1);
  group->setBackground(QColor());
  EXPECT_EQ(colorAt({130, 180}), QColor(Qt::white)) << "what lies behind isn't seen between its parts";
}

TEST_F(Views, TheFrameCoversATurnedView) {
  const auto bar = page().add<View>(QRectF(100, 100, 80, 20));
  bar->setTransform(QTransform().rotate(90));
  EXPECT_NEAR(bar->frame().width(), 20, 1e-6);
  EXPECT_NEAR(bar->frame().height(), 80, 1e-6);
  EXPECT_EQ(bar->center(), QPointF(140, 110));
  bar->setFrame({0, 0, 40, 160});
  EXPECT_NEAR(bar->bounds().width(), 160, 1e-6);
  EXPECT_NEAR(bar->bounds().height(), 40, 1e-6);
  const QPointF corner = bar->convertTo(&page(), QPointF(0, 0));
  EXPECT_NEAR(corner.x(), 40, 1e-6);
  EXPECT_NEAR(corner.y(), 0, 1e-6);
  page().setFrame({3e-14, 0, 320, 568});  // as after many small steps
  page().setFrame({0, 0, 320, 568});
  EXPECT_EQ(page().frame().x(), 0);
}

TEST_F(Views, AViewMayOutliveItsParentAndMove) {
  auto first = page().add<View>(QRectF(10, 10, 50, 50));
  const auto second = page().add<View>(QRectF(100, 10, 50, 50));
  const auto held = first->add<View>(QRectF(0, 0, 20, 20));
  held->setTag(7);
  second->addSubview(held);
  EXPECT_EQ(first->viewWithTag(7), nullptr);
  EXPECT_EQ(page().find<View>(7), held);
  EXPECT_EQ(page().find<Label>(7), nullptr);
  second->removeFromSuperview();
  EXPECT_EQ(held->phoneWindow(), nullptr);
  first->addSubview(held);
  first->removeFromSuperview();
  first.reset();
  EXPECT_EQ(held->superview(), nullptr);
}

TEST_F(Views, SubviewsAreLaidOutOnceAFrame) {
  struct Counting : View {
    using View::View;
    int laidOut = 0, drawnTimes = 0;
    void layoutSubviews() override { ++laidOut; }
    void draw(QPainter&) override { ++drawnTimes; }
    bool drawsContent() const override { return true; }
  };
  const auto view = page().add<Counting>(QRectF(0, 0, 50, 50));
  pass(0.1);
  view->laidOut = view->drawnTimes = 0;
  for (int size = 51; size < 60; ++size) view->setFrame(QRectF(0, 0, size, size));
  pass(0.1);
  EXPECT_EQ(view->laidOut, 1);
  EXPECT_EQ(view->drawnTimes, 1);
  view->setFrame(QRectF(100, 100, 59, 59));
  window->picture();
  EXPECT_EQ(view->drawnTimes, 1) << "moving is not drawing";
}

TEST_F(Views, FillingWithAThinPictureTakesOnlyWhatIsSeenOfIt) {
  QImage image(3'000'001, 1, QImage::Format_RGB32);
  image.fill(Qt::blue);
  image.setPixelColor(1'500'000, 0, Qt::red);
  const auto view = page().add<ImageView>(QRectF(10, 50, 100, 100), Picture(image));
  view->setFit(ImageView::Fit::Fill);
  EXPECT_EQ(colorAt({60, 100}), QColor(Qt::red));
}

TEST_F(Views, StretchedPicturesKeepTheirCaps) {
  QImage image(6, 6, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::blue);
  for (int at = 0; at < 6; ++at)
    for (const QPoint edge : {QPoint(at, 0), {at, 5}, {0, at}, {5, at}}) image.setPixelColor(edge, Qt::red);
  const auto view = page().add<ImageView>(QRectF(10, 50, 100, 40), Picture(image).stretchable(2, 2));
  EXPECT_EQ(colorAt({10.5, 70}), QColor(Qt::red));
  EXPECT_EQ(colorAt({11.5, 70}), QColor(Qt::blue));
  EXPECT_EQ(colorAt({109.5, 89.5}), QColor(Qt::red));
  EXPECT_EQ(colorAt({108.5, 88.5}), QColor(Qt::blue));
  QImage drawn(100, 40, QImage::Format_ARGB32_Premultiplied);
  QPainter painter(&drawn);
  view->image().draw(painter, {0, 0, 100, 40});
  EXPECT_EQ(drawn.pixelColor(0, 20), QColor(Qt::red));
  EXPECT_EQ(drawn.pixelColor(98, 20), QColor(Qt::blue));
}

}  // namespace
