#include "comments/open.h"
#include "core/cached_lists.h"
#include "kit/text_input.h"
#include "screens/zr_controller.h"
#include "tests/support/signed_in_walk.h"

namespace {

struct Opener : ZRControllerDelegate {
  QString count;
  void updateSinaNum(const QString& now, const QString&, const QString&) override { count = now; }
};

struct OutsideComments : support::SignedInWalk {
  OutsideComments() {
    lists::keepServices({});
    about.placeId = server.act({{"who", "lin"}, {"do", "post"}, {"text", "Morning"}})["id"].toString();
    about.screen = opener;
    for (int i = 1; i <= 12; ++i)
      server.ask("v2_place_replythirdcomment",
                 {{"place_id", about.placeId}, {"type", "sina"}, {"content", QString("From outside %1.").arg(i)}},
                 server.login("mei"));
    server.forget();
  }
  kit::TextInput* field() { return dynamic_cast<kit::TextInput*>(walk->window().firstResponder()); }

  std::shared_ptr<Opener> opener = std::make_shared<Opener>();
  comments::Outside about;
};

}  // namespace

TEST_F(OutsideComments, AreAnsweredWithALinkedAccount) {
  open([this] { comments::openServiceComments(about); });
  walk->sees("From outside 12.");
  walk->rest();
  const QPointF reply{298, 108};
  walk->tap(reply);
  EXPECT_TRUE(walk->sees("connect your Sina Weibo"));
  walk->tap("Cancel");
  EXPECT_FALSE(field());

  lists::setLinked("sina2", true);
  walk->pass(1);
  walk->tap(reply);
  ASSERT_TRUE(walk->until([&] { return field(); }));
  server.fault({{"command", "v2_place_replythirdcomment"}, {"do", "drop"}, {"times", 1}});
  field()->setText("Thank you");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_TRUE(walk->sees("wasn't sent"));
  walk->pass(3);
  walk->tap(QPointF(120, 546));
  EXPECT_EQ(field()->text(), "Thank you");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_TRUE(walk->sees("Thank you"));
  const QJsonValue sent = server.received("v2_place_replythirdcomment").constLast();
  EXPECT_EQ(sent["data"]["weibo_id"], about.placeId);
  EXPECT_FALSE(sent["data"]["comment_id"].toString().isEmpty());
  walk->pass(3);
  walk->press(Qt::Key_Escape);
  EXPECT_TRUE(walk->until([&] { return opener->count == "13"; }));
}
