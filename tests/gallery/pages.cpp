#include <QPainterPath>

#include "gallery/page.h"
#include "kit/label.h"

namespace gallery {

const std::vector<Page>& pages() {
  static const std::vector<Page> all = {textPage(),   buttonPage(), picturePage(), listPage(),   editingPage(),
                                        typingPage(), pickerPage(), dialogPage(),  scrollPage(), gesturePage()};
  return all;
}

Cards::Cards(QRectF frame) : view(kit::make<kit::ScrollView>(frame)) {
  view->setBackground(kit::look::page);
  view->setBounces(true);
}

kit::View& Cards::add(const QString& heading, double height) {
  view->add<kit::Label>(QRectF(15, y + 12, 290, 20), heading, kit::font(12), kit::look::secondText);
  auto card = view->add<kit::View>(QRectF(0, y + 36, 320, height));
  card->setBackground(kit::look::card);
  y += 36 + height;
  view->setContentSize({320, y + 20});
  return *card;
}

kit::Picture photograph(int number, QSizeF size) {
  struct Colours {
    unsigned sky, sun, far, near;
  };
  constexpr Colours colours[] = {{0xF7C59F, 0xFFF1D0, 0x6B7FA3, 0x2A324B},
                                 {0x8EC9E0, 0xFFFFFF, 0x5F9E8F, 0x2D6A5D},
                                 {0x30395C, 0xF4F1DE, 0x4A5D8F, 0x171C33},
                                 {0xF2D4D7, 0xF5706E, 0xA97C8C, 0x5B3B4E}};
  const Colours& own = colours[number % 4];
  QImage image((size * 2).toSize(), QImage::Format_RGB32);
  image.setDevicePixelRatio(2);
  image.fill(kit::rgb(own.sky));
  QPainter painter(&image);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.scale(size.width(), size.height());
  painter.setPen(Qt::NoPen);
  painter.setBrush(kit::rgb(own.sun));
  const double sun = 0.09;
  painter.drawEllipse(QPointF(0.3 + 0.13 * (number % 4), 0.36), sun, sun * size.width() / size.height());
  const auto hills = [&](unsigned colour, double level, double height) {
    QPainterPath path({0, 1});
    path.lineTo(0, level);
    path.cubicTo(0.3, level - height, 0.35, level + height / 2, 0.6, level - height / 3);
    path.cubicTo(0.8, level - height, 0.9, level, 1, level - height / 2);
    path.lineTo(1, 1);
    painter.fillPath(path, kit::rgb(colour));
  };
  hills(own.far, 0.66, 0.3);
  hills(own.near, 0.84, 0.2);
  return image;
}

}  // namespace gallery
