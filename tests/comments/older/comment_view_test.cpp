#include "comments/older/zr_comment_view.h"
#include "core/cached_lists.h"
#include "tests/support/walk.h"

TEST(CommentView, CountsWhatStillFitsAndOffersPhrases) {
  lists::write(lists::quickInput, QVariantMap{{"comment", QStringList{"Lovely!", "Where is this?"}}});
  auto page = std::make_shared<kit::Screen>();
  support::Walk walk(page);
  auto view = page->view()->add<ZRCommentView>();
  view->setTextLimit(10);
  view->showView();
  walk.pass(1);
  const auto openPhrases = [&] {
    walk.tap(QPointF(288, 232));
    walk.until([&] { return walk.window().keyboardHeight() > 0; });
    walk.pass(1);
  };
  openPhrases();
  walk.tap(QPointF(40, 375));
  EXPECT_EQ(view->getTextViewText(), " Lovely! ");
  EXPECT_TRUE(walk.shows("1"));
  openPhrases();
  walk.tap(QPointF(150, 375));
  EXPECT_EQ(view->getTextViewText().size(), 10);
  lists::remove(lists::quickInput);
}
