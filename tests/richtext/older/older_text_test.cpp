#include <gtest/gtest.h>

#include "kit/button.h"
#include "richtext/older/at_friend_parser.h"
#include "richtext/older/at_lind_label_view.h"

using Link = AtFriendParser::Link;

TEST(AtFriendParser, LinksEachMentionWhereItStands) {
  const struct {
    QString text;
    QList<Link> links;
  } cases[] = {
      {"no mention", {}},
      {"@abc hi", {{"user://abc", {0, 4}}}},
      {"@朋友，你好", {{"user://%E6%9C%8B%E5%8F%8B", {0, 3}}}},
      {"@ abc, hi", {{"user://%20abc", {0, 5}}}},
      {"@@abc hi", {{"user://@abc", {0, 5}}, {"user://abc", {1, 4}}}},
      {"@abcd @abc", {{"user://abcd", {0, 5}}, {"user://abc", {6, 4}}}},
      {"end@", {{"user://", {3, 1}}}},
  };
  for (const auto& c : cases)
    EXPECT_EQ(AtFriendParser::attrStringFromMarkup(c.text).links, c.links) << qPrintable(c.text);
  EXPECT_EQ(AtFriendParser::attrStringFromMarkup("plain").lineSpacing, 4);
  EXPECT_EQ(AtFriendParser::attrStringFromMarkup("🌈").lineSpacing, 2);
}

TEST(AtLindLabelView, MakesButtonsOfLinks) {
  const struct {
    QString text;
    QStringList shown;  // buttons in brackets
  } cases[] = {
      {"hello @abc how", {"hello ", "[@abc]", " how"}},
      {"see http:x.y?z ok", {"see ", "[http:x.y?z]", " ok"}},
      {"LINK_USERxyz, hi", {"", "[xyz]", ", hi"}},
      {"@ abc, hi", {"", "[@]", " abc, hi"}},
      {"@,abc hi", {"", "[@,abc]", " hi"}},
      {"https://x", {"https://x"}},
  };
  for (const auto& c : cases) {
    auto view = kit::make<AtLindLabelView>(QRectF(0, 0, 300, 100));
    view->SetLableText(c.text);
    QStringList shown;
    for (const auto& child : view->subviews()) {
      if (auto button = std::dynamic_pointer_cast<kit::Button>(child)) shown << "[" + button->title() + "]";
      if (auto label = std::dynamic_pointer_cast<kit::Label>(child)) shown << label->text();
    }
    EXPECT_EQ(shown, c.shown) << qPrintable(c.text);
  }
}

TEST(AtLindLabelView, EndsAtAnyWidth) {
  const QString text = "@a 中文 words 👨‍👩‍👧‍👦 and more";
  for (int width : {0, 1, 9, 30, 200}) EXPECT_GT(AtLindLabelView::GetTextHeight(text, width, kit::font(13)), 0);
}
