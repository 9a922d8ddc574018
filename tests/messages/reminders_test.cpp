#include "core/cached_lists.h"
#include "messages/open.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "tests/support/signed_in_walk.h"

namespace {

struct Reminders : support::SignedInWalk {
  const QString command = "v2_message_remindlist";

  void open(std::shared_ptr<BaseViewController> (*make)(), const QString& seen) {
    SignedInWalk::open([&] { screens::push(make(), false); });
    walk->sees(seen);
    walk->rest();
  }

  void comments(const QString& text) {
    const QString post = server.act({{"who", "lin"}, {"do", "post"}, {"text", "Mine"}})["id"].toString();
    server.act({{"who", "mei"}, {"do", "comment"}, {"post", post}, {"text", text}});
  }
};

}  // namespace

TEST_F(Reminders, OfCommentsAreReadAnsweredAndDeleted) {
  for (const char* text : {"Delete me", "Answer me"}) comments(text);
  open(messages::makeMessageCommentPage, "Answer me");
  server.forget();
  walk->until([&] {
    walk->drag({160, 500}, {160, 60});
    return !server.received(command).isEmpty();
  });
  const auto next = server.received(command).first()["data"].toObject();
  EXPECT_EQ(next["offset"], "10");
  EXPECT_FALSE(next["since_id"].toString().isEmpty());
  walk->until([&] {
    walk->drag({160, 100}, {160, 400});
    return walk->shows("Answer me");
  });

  walk->rest();
  walk->tap("Delete me");
  comments("Between");  // the list changes under the open menu
  walk->tap("Delete");
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Delete me"); }));
  EXPECT_TRUE(walk->shows("Answer me"));

  walk->tap("Answer me");
  walk->tap("Reply");
  EXPECT_TRUE(walk->reaches("ZRCommentListController"));
  EXPECT_TRUE(walk->sees("Reply to"));
}

TEST_F(Reminders, OfCommentsOnOutsideServicesLeadToAnAnswerThere) {
  lists::setLinked("sina2", true);
  const QString post = server.act({{"who", "lin"}, {"do", "post"}, {"text", "Mine"}})["id"].toString();
  server.ask("v2_place_replythirdcomment",
             {{"place_id", post}, {"type", "sina"}, {"content", "Seen<br>elsewhere"}}, server.login("mei"));
  open(messages::makeMessageNotifyPage, "Seen elsewhere");
  walk->tap(QPointF(302, 102));
  EXPECT_TRUE(walk->reaches("ZRThirdCommentListViewController"));
  EXPECT_TRUE(walk->sees("Reply to"));
}

TEST_F(Reminders, OfFollowersFollowThemBack) {
  server.act({{"who", "su"}, {"do", "unfollow"}, {"whom", "lin"}});
  server.act({{"who", "lin"}, {"do", "unfollow"}, {"whom", "su"}});
  server.act({{"who", "su"}, {"do", "follow"}, {"whom", "lin"}});
  open(messages::makeMessageNotifyPage, "Follow");
  server.forget();
  walk->tap(QPointF(270, 100));
  EXPECT_TRUE(walk->until([&] { return !server.received("people_addfollow").isEmpty(); }));
  EXPECT_TRUE(walk->sees("Following"));
}

TEST_F(Reminders, AreNobodyElses) {
  comments("Only for lin");
  open(messages::makeMessageCommentPage, "Only for lin");
  walk->pass(4);  // the page is kept by now
  ASSERT_TRUE(walk->until([] { return page_cache::read("Comment7Messagev2").has_value(); }));
  server.fault({{"command", command}, {"do", "drop"}});
  signIn("su");
  open(messages::makeMessageCommentPage, "");
  EXPECT_FALSE(walk->shows("Only for lin"));
}
