#include <gtest/gtest.h>

#include <QPainter>

#include "effects/open.h"
#include "kit/geometry.h"
#include "resources/resources.h"
#include "tests/support/scenes.h"

namespace {

/// From one colour to another, as the evening sky is.
QImage slope(int side) {
  QImage sky(side, side, QImage::Format_RGB32);
  QLinearGradient gradient(0, 0, side, 0);
  gradient.setStops({{0, "#6F93B8"}, {1, "#C6CBCB"}});
  QPainter(&sky).fillRect(sky.rect(), gradient);
  return sky;
}

/// How much of the red that skin has is still there in the picture made of it.
double blood(const QImage& before, const QImage& after) {
  const auto red = [](QRgb pixel) { return 1 - std::max(qGreen(pixel), qBlue(pixel)) / (qRed(pixel) + 1.0); };
  double was = 0, is = 0;
  for (int y = 0; y < before.height(); ++y)
    for (int x = 0; x < before.width(); ++x) {
      const QRgb pixel = before.pixel(x, y);
      if (qRed(pixel) < 80 || red(pixel) < 0.15) continue;  // eyes, hair, shadows
      was += red(pixel);
      is += red(after.pixel(x, y));
    }
  return is / was;
}

}  // namespace

// To look at: every filter over the same photographs, and its icon.
TEST(Filters, ContactSheet) {
  resources::install();
  constexpr int side = 300, icon = 160;
  const auto filters = effects::filters();
  QList<QImage> photographs = portraits(side);
  for (const QString& scene : scenes) photographs << photograph(scene, side);
  photographs << photograph("backgrounds/Bridge_by_Sander_Klootwijk.jpg", side) << slope(side);
  QImage sheet((side + 4) * int(photographs.size()) + icon, (side + 4) * int(filters.size()),
               QImage::Format_RGB32);
  sheet.fill(Qt::white);
  QPainter painter(&sheet);
  for (int row = 0; row < int(filters.size()); ++row) {
    const ZRImageFilterObj& filter = filters[size_t(row)];
    const int y = row * (side + 4);
    painter.drawImage(0, y + 24, filter.icon.image);
    painter.setFont(kit::font(14));
    painter.drawText(4, y + 16, filter.id + ' ' + filter.name);
    for (int i = 0; i < photographs.size(); ++i)
      painter.drawImage(icon + i * (side + 4), y, effects::apply(filter.recipe, photographs[i]));
  }
  painter.end();
  EXPECT_TRUE(sheet.save(BUILD_FOLDER "/filters.png"));
}

// A filter chosen on the live picture must not surprise on the saved one.
TEST(Filters, LookTheSameInEverySize) {
  resources::install();
  const QImage large = photograph(scenes[1], 1024), small = large.scaled(512, 512, {}, Qt::SmoothTransformation);
  for (const ZRImageFilterObj& filter : effects::filters()) {
    const QImage live = effects::apply(filter.recipe, small);
    const QImage saved = effects::apply(filter.recipe, large).scaled(512, 512, {}, Qt::SmoothTransformation);
    EXPECT_LT(difference(live, saved), 4) << qPrintable(filter.name);
    EXPECT_EQ(filter.id == effects::unchanged, difference(live, small) == 0) << qPrintable(filter.name);
  }
}

TEST(Filters, LeaveSkinItsBloodAndSkiesWithoutStripes) {
  resources::install();
  constexpr int side = 512;
  const QList<QImage> faces = portraits(side);
  const QImage sky = slope(side);
  const auto column = [](const QImage& picture, int x) {
    double green = 0;
    for (int y = 0; y < side; ++y) green += qGreen(picture.pixel(x, y));
    return green / side;
  };
  for (const ZRImageFilterObj& filter : effects::filters()) {
    SCOPED_TRACE(qPrintable(filter.name));
    const auto& [red, green, blue] = filter.recipe.colors;
    const bool isGray = red == green && green == blue;
    for (const QImage& face : faces) {
      const double kept = blood(face, effects::apply(filter.recipe, face));
      EXPECT_GT(kept, isGray ? -1 : 0.7);
      EXPECT_LT(kept, 1.35);
    }
    const QImage made = effects::apply(filter.recipe, sky);
    for (int x = 1; x < side && filter.id != effects::unchanged; ++x)
      EXPECT_LT(std::abs(column(made, x) - column(made, x - 1)), 2.5) << x;
  }
}
