#include "richtext/markup.h"

#include <gmock/gmock.h>

#include "richtext/older/softbank.h"

using richtext::Markup;

namespace {

struct Case {
  const char* text;
  QStringList pieces;
};

const QString photo = "http://a.example/x?y=1";

}  // namespace

TEST(Markup, CutsTexts) {
  const Case cases[] = {
      {"hi @bob, see @amy", {"hi ", "@bob", ", see ", "@amy"}},
      {"今天[哈哈]好开心@小明 你看", {"今天", "[哈哈]", "好开心", "@小明", " 你看"}},
      {"[哈哈][哈哈]", {"[哈哈]", "[哈哈]"}},
      {"[[微笑]]", {"[", "[微笑]", "]"}},
      {"[不存在]好", {"[不存在]好"}},
      {"[ok]", {"[ok]"}},
      {"@小明[微笑]", {"@小明", "[微笑]"}},
      {"@[微笑]", {"@", "[微笑]"}},
      {"@ 你好", {"@ 你好"}},
      {"abc@小明:你好", {"abc", "@小明", ":你好"}},
      {"a@@b", {"a@", "@b"}},
      {"#旅行#真好", {"#旅行#", "真好"}},
      {"#旅行 好玩", {"#旅行", " 好玩"}},
      {"#a#b#", {"#a#", "b#"}},
      {"tag #abc: x", {"tag ", "#abc:", " x"}},
      {"##", {"##"}},
      {"第一行\n第二行@小明\n", {"第一行", "\n", "第二行", "@小明", "\n"}},
      {"\n\n", {"\n", "\n"}},
      {"see http://a.example/x?y=1 x", {"see ", photo, "x"}},
      {"see http://a.example/x?y=1  x", {"see ", photo, " x"}},
      {"(http://a.example/x?y=1)", {"(", photo, ")"}},
      {"http://a.example/x?y=1#x", {photo, "#x"}},
      {"http://a.example/x?y=1中文", {photo, "中文"}},
      {"http://a.example/@bob", {"http://a.example/", "@bob"}},
      {"https://a.example", {"https://a.example"}},
      {"http://nodot", {"http://nodot"}},
      {"one\u2028line", {"oneline"}},
      {"", {}},
      {"\u2028", {}},
  };
  for (const Case& c : cases) EXPECT_EQ(Markup::splitString(c.text), c.pieces) << c.text;
}

TEST(Markup, LeavesTopicsAloneWhenAsked) {
  EXPECT_EQ(Markup::splitString("#a# @b", false), (QStringList{"#a# ", "@b"}));
  EXPECT_FALSE(Markup::validTag("#a#"));
  Markup::splitString({}, true);
  EXPECT_TRUE(Markup::validTag("#a#"));
}

TEST(Markup, KnowsEachEmojiByItsCode) {
  const QStringList& names = Markup::emojiNames();
  ASSERT_EQ(names.size(), 75);
  const auto code = [](const char* name) { return Markup::allEmojis().value(name); };
  EXPECT_EQ(code("哈哈"), "0001");
  EXPECT_EQ(code("自恋"), "0044");
  EXPECT_EQ(code("口罩"), "0046");
  EXPECT_EQ(code("躺枪"), "0076");
  for (const QString& name : names) EXPECT_EQ(richtext::kindOf("[" + name + "]"), richtext::Kind::Emoji);
}

TEST(SoftBank, ConvertsBothWays) {
  using namespace richtext;
  const auto code = [](char16_t c) { return QString(QChar(c)); };
  const struct {
    QString emoji, old;
  } pairs[] = {{"#⃣", code(0xE210)},  {"0⃣", code(0xE225)},  {"👦", code(0xE001)}, {"🌈", code(0xE44C)},
               {"🇯🇵", code(0xE50B)}, {"🇰🇷", code(0xE514)}, {"👣", code(0xE536)}, {"🍲", code(0xE34D)},
               {"🚕", code(0xE15A)},  {"💁", code(0xE253)},  {"💩", code(0xE05A)}, {"👱", code(0xE515)}};
  for (const auto& pair : pairs) {
    EXPECT_EQ(convertU2S("a" + pair.emoji + "b"), "a" + pair.old + "b") << qPrintable(pair.emoji);
    EXPECT_EQ(convertS2U(pair.old + pair.old), pair.emoji + pair.emoji) << qPrintable(pair.emoji);
  }
  EXPECT_EQ(convertS2U(code(0xE24E) + code(0xE537)), "©™");
  EXPECT_EQ(convertU2S("©™ #1 🇸🇪"), "©™ #1 🇸🇪");
  EXPECT_EQ(convertU2S("俠"), "侠");
  EXPECT_TRUE(hasUniCode6("俠"));
  EXPECT_FALSE(hasUniCode6("侠 1#"));
  EXPECT_FALSE(hasSoftBank(code(0xE254) + code(0xE50A)));
  EXPECT_TRUE(hasSoftBank("x" + code(0xE253)));
}
