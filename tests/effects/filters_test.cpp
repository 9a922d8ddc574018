#include <gtest/gtest.h>

#include <QPainter>

#include "effects/open.h"
#include "kit/geometry.h"
#include "resources/resources.h"
#include "tests/support/scenes.h"

// To look at: every filter over the same photographs, and its icon.
TEST(Filters, ContactSheet) {
  resources::install();
  constexpr int side = 300, icon = 160;
  const auto filters = effects::filters();
  QList<QImage> photographs;
  for (const QString& scene : scenes) photographs << photograph(scene, side);
  QImage sheet((side + 4) * scenes.size() + icon, (side + 4) * int(filters.size()), QImage::Format_RGB32);
  sheet.fill(Qt::white);
  QPainter painter(&sheet);
  for (int row = 0; row < int(filters.size()); ++row) {
    const ZRImageFilterObj& filter = filters[size_t(row)];
    const int y = row * (side + 4);
    painter.drawImage(0, y + 24, filter.icon.image);
    painter.setFont(kit::font(14));
    painter.drawText(4, y + 16, filter.id + ' ' + filter.name);
    for (int i = 0; i < scenes.size(); ++i)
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
