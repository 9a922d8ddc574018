#include <thread>

#include "kit/label.h"
#include "kit/text_layout.h"
#include "tests/kit/phone.h"

using namespace kit;

namespace {

/// Where something was drawn.
QRectF inkOf(const TextLayout& text, QSize box = {400, 200}) {
  QImage image(box * 2, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  QPainter painter(&image);
  painter.scale(2, 2);
  text.draw(painter, {}, Qt::black);
  painter.end();
  QRect ink;
  for (int y = 0; y < image.height(); ++y)
    for (int x = 0; x < image.width(); ++x)
      if (qAlpha(image.pixel(x, y)) > 30) ink |= QRect(x, y, 1, 1);
  return QRectF(ink.x() / 2.0, ink.y() / 2.0, ink.width() / 2.0, ink.height() / 2.0);
}

const QString caption = "A walk by the lake 在湖边散步 \U0001F600 with friends, and then we all went home";

TEST(TextLayouts, MeasuringIsDrawing) {
  struct Case {
    TextStyle style;
    QSizeF box;
    int lines;
  };
  const Case cases[] = {
      {{font(14), LineBreak::Word, Qt::AlignLeft, 0}, {150, 0}, 4},
      {{font(14), LineBreak::Character, Qt::AlignLeft, 0}, {150, 0}, 4},
      {{font(14), LineBreak::Tail, Qt::AlignLeft, 2}, {150, 0}, 2},
      {{font(14), LineBreak::Tail, Qt::AlignHCenter, 1}, {150, 0}, 1},
      {{font(14), LineBreak::Tail, Qt::AlignLeft, 0}, {150, 34}, 2},
  };
  for (const Case& each : cases) {
    const TextLayout text(caption, each.style, each.box);
    const QRectF ink = inkOf(text), area = text.area();
    EXPECT_EQ(text.lineCount(), each.lines);
    EXPECT_LE(text.size().width(), each.box.width());
    EXPECT_TRUE(area.adjusted(-1.5, -1, 1.5, 1).contains(ink))
        << ink.x() << " " << ink.y() << " " << ink.right() << " " << ink.bottom();
    EXPECT_GT(ink.height(), area.height() - lineHeight(each.style.font) * 0.6);
    EXPECT_GT(ink.width(), area.width() - 6);
  }
}

TEST(TextLayouts, WhatFitsItsOwnSizeIsNotCut) {
  for (const QString& text :
       {caption, QString("short"), QString("两行\n文字"), QString("WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW")}) {
    const QSizeF size = textSize(text, font(14), {120, 10000});
    const TextLayout again(text, {font(14), LineBreak::Tail, Qt::AlignLeft, 0}, size);
    EXPECT_EQ(again.size(), size) << text.toStdString();
  }
  EXPECT_EQ(textSize("", font(14)), QSizeF(0, 0));
  EXPECT_EQ(textSize("one\ntwo", font(14), {200, 0}).height(), 2 * lineHeight(font(14)));
}

TEST(TextLayouts, EmojiHaveTheirColors) {
  const TextLayout text("\U0001F600", {font(30)}, {100, 0});
  QImage image(100, 100, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::white);
  QPainter painter(&image);
  text.draw(painter, {}, Qt::black);
  painter.end();
  const QPoint middle = text.area().center().toPoint();
  const QColor color = image.pixelColor(middle);
  EXPECT_GT(color.red(), color.blue() + 50) << "a yellow face";
}

TEST(TextLayouts, MadeOnAnyThreadAndDrawnAfterItHasEnded) {
  std::vector<TextLayout> made(8);
  std::vector<std::thread> threads;
  for (size_t i = 0; i < made.size(); ++i)
    threads.emplace_back([&made, i] {
      for (int again = 0; again < 50; ++again)
        made[i] = TextLayout(caption, {font(14), LineBreak::Tail, Qt::AlignLeft, 0}, {150, 0});
    });
  const TextLayout here(caption, {font(14), LineBreak::Tail, Qt::AlignLeft, 0}, {150, 0});
  const QRectF ink = inkOf(here);
  for (std::thread& each : threads) each.join();
  for (const TextLayout& each : made) EXPECT_EQ(inkOf(each), ink);
}

}  // namespace
