#include "richtext/rich_text.h"

#include <gtest/gtest.h>

#include <cmath>

#include "kit/geometry.h"
#include "resources/resources.h"
#include "richtext/markup.h"

using richtext::RichText;

namespace {

const QString family = "👨‍👩‍👧‍👦", flag = "🇨🇳", accented = "e\u0301";

const QString caption =
    "今天[哈哈]和 @小明 去了海边 🌊 #旅行#，天气 really wonderful！看 http://a.example/photo 里的照片\n"
    "The light was soft and nobody wanted to leave before the sun had gone down behind the hills [微笑][赞]" +
    family + flag;

struct RichTextTest : testing::Test {
  void SetUp() override { resources::install(); }

  static QRect painted(const RichText& text, int width) {
    const int room = 60, height = int(text.height()) + 2 * room;
    QImage image((width + 2 * room), height, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    text.draw(painter, QPointF(room, room));
    painter.end();
    QRect covered;
    for (int y = 0; y < image.height(); ++y)
      for (int x = 0; x < image.width(); ++x)
        if (qAlpha(image.pixel(x, y)) > 40) covered |= QRect(x, y, 1, 1);
    return covered.translated(-room, -room);
  }
};

}  // namespace

TEST_F(RichTextTest, DrawsInsideWhatItMeasures) {
  for (int width : {40, 90, 200, 241, 300})
    for (int lines : {0, 1, 2, 8}) {
      const RichText text(caption, width, {.lines = lines, .fontSize = 14});
      const QRect covered = painted(text, width);
      EXPECT_GE(covered.left(), -1);
      EXPECT_LE(covered.right(), width) << width << " wide, " << lines << " lines";
      EXPECT_LE(covered.bottom(), text.height());
      EXPECT_GT(covered.bottom(), text.height() - 20) << "nothing in the last line";
      EXPECT_TRUE(lines == 0 || text.height() <= 4 + 20 * lines);
    }
}

TEST_F(RichTextTest, MeasuresLines) {
  const RichText one("abc", 300, {.fontSize = 14});
  EXPECT_EQ(one.height(), 24);
  EXPECT_EQ(one.usedWidth(), one.lastWidth());
  EXPECT_EQ(RichText("\nabc", 300).height(), 44);
  EXPECT_EQ(RichText("a\nb\nc", 300, {.lines = 2}).height(), 44);
  EXPECT_EQ(RichText("[哈哈]", 20).height(), 24);  // a picture that just fits stays
  EXPECT_EQ(RichText("a[哈哈]", 20).height(), 44);
  EXPECT_EQ(RichText("http://a.example", 300).lastWidth(), 69);
  EXPECT_GT(RichText("a [哈哈]", 300).lastWidth(), RichText("a[哈哈]", 300).lastWidth());
  EXPECT_GT(RichText("[哈哈] [哈哈]", 300).lastWidth(), RichText("[哈哈][哈哈]", 300).lastWidth());
}

TEST_F(RichTextTest, OffersTokensToTap) {
  const QString text = "@bob #tag# http://a.example [哈哈]";
  const auto pieces = [](const RichText& laid) {
    QStringList all;
    for (const auto& token : laid.tokens()) all << token.piece;
    return all;
  };
  EXPECT_EQ(pieces(RichText(text, 300)), (QStringList{"@bob", "#tag#", "http://a.example"}));
  EXPECT_EQ(pieces(RichText(text, richtext::Markup::splitString(text), 300, {.topics = false, .mentions = false})),
            (QStringList{"http://a.example"}));

  const RichText cut("一二三四五六七八@一二三四五六七八九十", 160, {.fontSize = 16});
  ASSERT_EQ(cut.tokens().size(), 2u);  // a part on each line, each with the whole name
  EXPECT_EQ(cut.tokens()[0].piece, cut.tokens()[1].piece);
  EXPECT_LT(cut.tokens()[0].area.bottom(), cut.tokens()[1].area.bottom());
}

/// Whatever people or servers send: it ends, and no character is torn apart.
TEST_F(RichTextTest, StandsOddTexts) {
  const QStringList texts = {family.repeated(40),
                             accented.repeated(200),
                             flag.repeated(60),
                             QString(QChar(0xD83D)).repeated(5),  // half an emoji
                             "שלום עולם مرحبا بالعالم hello " + family,
                             "\t\r\v\u2029\uFFFC\u0001 x",
                             QString(" ").repeated(500),
                             QString("a").repeated(3000),
                             "http://" + QString("a.").repeated(900),
                             "[哈哈]" + QString("\n").repeated(300) + "@a#b#"};
  for (const QString& text : texts)
    for (double width : {0.0, 1.0, 13.0, 68.0, 241.0})
      for (int lines : {0, 3}) {
        const RichText laid(text, width, {.lines = lines, .fontSize = 14});
        EXPECT_GE(laid.height(), 24);
        EXPECT_TRUE(std::isfinite(laid.lastWidth()));
        if (width > 60) painted(laid, int(width));
      }
  // A text narrower than its characters has one on each line.
  EXPECT_EQ(RichText(family.repeated(3), 1, {.fontSize = 14}).height(), 4 + 3 * 20);
  EXPECT_EQ(RichText("中文字", 1, {.fontSize = 14}).height(), 4 + 3 * 20);
}

TEST_F(RichTextTest, KeepsWordsWhole) {
  // "wonderful" moves to the second line, a word wider than the whole label is cut.
  const double word = QFontMetricsF(kit::font(14)).horizontalAdvance("wonderful");
  EXPECT_EQ(std::ceil(RichText("so wonderful", word + 4, {.fontSize = 14}).lastWidth()), std::ceil(word));
  EXPECT_EQ(RichText("[哈哈] wonderful", word + 4, {.fontSize = 14}).lastWidth(), std::ceil(word));
  EXPECT_EQ(RichText("wonderful", word / 2 + 4, {.fontSize = 14}).height(), 44);
}
