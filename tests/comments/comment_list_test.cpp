#include "comments/open.h"
#include "core/preference_manager.h"
#include "kit/sound_recorder.h"
#include "kit/text_input.h"
#include "records/news.h"
#include "tests/support/signed_in_walk.h"

namespace {

/// Lin has posted a photograph, and others talk about it.
struct CommentList : support::SignedInWalk {
  CommentList() {
    kit::setMicrophone(kit::makeToneMicrophone());
    preferences().setShowSendTextView(true);
    about.placeId = server.act({{"who", "lin"}, {"do", "post"}, {"text", "Morning"}})["id"].toString();
    listening = postNews().add([this](const PostNews& told) { news = told; });
  }
  ~CommentList() override { kit::setMicrophone(nullptr); }

  QString say(const char* who, const QString& text) {
    return server.act({{"who", who}, {"do", "comment"}, {"post", about.placeId}, {"text", text}})["id"].toString();
  }
  void showLatest() {  // as the post does
    const QJsonValue page = server.ask("v2_place_commentlist", {{"place_id", about.placeId}, {"num", "3"}},
                                       session().sessionID())["data"];
    about.comments = page["list"].toArray();
    about.total = reply::integer(page, "total");
  }
  void open() {
    server.forget();
    SignedInWalk::open([this] { comments::openComments(about); });
    EXPECT_TRUE(walk->until([this] { return walk->shows("ago") || walk->shows("just now"); }));
    walk->rest();
  }
  void write(const QString& text) {
    field().setText(text);
    walk->press(Qt::Key_Return, "\r");
  }
  kit::TextInput& field() {
    walk->until([&] { return walk->window().firstResponder(); });
    return dynamic_cast<kit::TextInput&>(*walk->window().firstResponder());
  }
  QJsonValue last(const char* command) {  // as it was sent
    walk->until([&] { return !server.received(command).isEmpty(); });
    return server.received(command).constLast();
  }

  comments::About about;
  PostNews news;
  std::shared_ptr<void> listening;
};

}  // namespace

TEST_F(CommentList, IsReadPageByPage) {
  for (int i = 1; i <= 35; ++i) say(i % 2 ? "mei" : "chen", QString("Comment %1.").arg(i));
  open();
  EXPECT_TRUE(walk->sees("Comment 35."));
  EXPECT_EQ(last("v2_place_commentlist")["data"]["num"], "10");
  EXPECT_FALSE(last("v2_place_commentlist")["data"].toObject().contains("since_id"));
  say("emma", "A late one");
  for (int i = 0; i < 8 && !walk->shows("Comment 1."); ++i) {
    walk->drag({160, 450}, {160, 60});
    walk->rest();
  }
  EXPECT_TRUE(walk->sees("Comment 1."));
  const QList<QJsonObject> pages = server.received("v2_place_commentlist");
  EXPECT_EQ(pages.at(1)["data"]["num"], "20");
  EXPECT_EQ(pages.at(1)["data"]["offset"], "10");
  EXPECT_NE(pages.at(1)["data"]["since_id"], "");
  EXPECT_EQ(*news.comments, 35);
}

TEST_F(CommentList, BeginsWithWhatThePostShowed) {
  for (int i = 1; i <= 12; ++i) say("mei", QString("Comment %1.").arg(i));
  showLatest();
  say("emma", "A new one");
  open();
  EXPECT_TRUE(walk->sees("Comment 12."));
  EXPECT_TRUE(walk->sees("A new one"));
  EXPECT_TRUE(walk->sees("Comment 7."));
}

TEST_F(CommentList, IsLeftWhileACommentIsOnItsWayAndKeepsWhatWasNotSent) {
  say("mei", "Well?");
  open();
  server.fault(
      {{"command", "v2_place_comment"}, {"do", "refuse"}, {"seconds", 3}, {"times", 1}, {"msg", "Not now"}});
  write("A long thought");
  EXPECT_TRUE(walk->sees("One moment"));
  walk->tap(QPointF(26, 42));
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Well?"); }));
  EXPECT_TRUE(walk->sees("Not now"));
  walk->pass(3);
  comments::openComments(about);
  EXPECT_EQ(field().text(), "A long thought");
}

TEST_F(CommentList, SaysOnceWhatTheServerTookWithoutAnAnswer) {
  say("lin", "Lovely");
  open();
  server.fault({{"command", "v2_place_comment"}, {"do", "lose"}, {"times", 1}});
  write("Lovely");
  EXPECT_TRUE(walk->until([&] { return news.comments == 2; }));
  EXPECT_EQ(server.received("v2_place_comment").size(), 1);
  EXPECT_FALSE(walk->shows("wasn't sent"));
}

/// Whoever signs in anew has nothing left in memory, as after a start.
TEST_F(CommentList, IsSentOrInTheFieldWhenTheProgramEndedMeanwhile) {
  say("lin", "Lost");  // the same words, long ago
  say("mei", "Well?");
  const auto count = [&] {
    return server
        .ask("v2_place_commentlist", {{"place_id", about.placeId}}, session().sessionID())["data"]["total"]
        .toString();
  };
  open();
  server.fault({{"command", "v2_place_comment"}, {"do", "lose"}, {"times", 1}});
  write("Arrived");
  EXPECT_TRUE(walk->until([&] { return count() == "3"; }));
  signIn("lin");
  open();
  EXPECT_EQ(field().text(), "");

  server.fault({{"command", "v2_place_comment"}, {"do", "refuse"}, {"seconds", 1}, {"times", 1}});
  write("Lost");
  last("v2_place_comment");
  signIn("mei");
  open();
  EXPECT_EQ(field().text(), "");
  signIn("lin");
  open();
  EXPECT_EQ(field().text(), "Lost");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_TRUE(walk->until([&] { return count() == "4"; }));
  walk->rest();
  signIn("lin");
  open();
  EXPECT_EQ(field().text(), "");
}

TEST_F(CommentList, TakesAnswersAndGivesBackWhatWasRefused) {
  const QString asked = say("mei", "Where is this?");
  open();
  walk->tap("Where is this?");
  walk->tap("Reply");
  EXPECT_TRUE(walk->sees("Reply to"));
  server.fault({{"command", "v2_place_replycomment"}, {"do", "refuse"}, {"times", 1}, {"msg", "Not now"}});
  write("At the lake [微笑]");
  EXPECT_TRUE(walk->sees("Not now"));
  walk->pass(3);
  walk->tap(QPointF(140, 546));
  EXPECT_EQ(field().text(), "At the lake [微笑]");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_TRUE(walk->until([&] { return news.comments == 2; }));
  const QJsonValue sent = last("v2_place_replycomment")["data"];
  EXPECT_EQ(sent["comment_id"], asked);
  EXPECT_EQ(sent["old_content"], "Where is this?");
  EXPECT_TRUE(sent["content"].toString().startsWith("At the lake"));
  EXPECT_TRUE(walk->sees("At the lake"));
  EXPECT_TRUE(news.latest->first()["content"].toString().startsWith("At the lake"));
}

TEST_F(CommentList, ForgetsWhatWasDeleted) {
  say("mei", "Keep this");
  say("lin", "Drop this");
  open();
  walk->tap("Drop this");
  server.fault({{"command", "place_removecomment"}, {"do", "refuse"}, {"times", 1}});
  walk->tap("Delete comment");
  EXPECT_TRUE(walk->until([&] { return server.received("place_removecomment").size() == 1; }));
  walk->pass(3);
  EXPECT_TRUE(walk->shows("Drop this"));
  walk->tap("Drop this");
  say("chen", "In between");
  walk->tap("Delete comment");
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Drop this"); }));
  EXPECT_TRUE(walk->shows("Keep this"));
  EXPECT_EQ(news.latest->size(), 1);
}

TEST_F(CommentList, CountsOnFromThePostWhereNoPageCame) {
  for (const char* text : {"One", "Two", "Three", "Four", "Five"}) say("lin", text);
  showLatest();
  server.fault({{"command", "v2_place_commentlist"}, {"do", "drop"}});
  open();
  walk->tap("Five");
  walk->tap("Delete comment");
  EXPECT_TRUE(walk->until([&] { return news.comments == 4; }));
}

TEST_F(CommentList, TakesVoices) {
  preferences().setShowSendTextView(false);
  say("mei", "Say it!");
  open();
  walk->sees("Hold to talk");
  walk->pass(1);
  walk->tap("Hold to talk");
  EXPECT_TRUE(walk->shows("Too short"));
  walk->pass(3);
  EXPECT_TRUE(server.received("v2_place_comment").isEmpty());
  server.fault({{"command", "v2_place_comment"}, {"do", "refuse"}, {"times", 1}, {"msg", "Not now"}});
  walk->hold(QPointF(140, 546), 3.2);
  EXPECT_TRUE(walk->sees("Not now"));
  walk->pass(3);
  walk->tap("Try again");
  EXPECT_TRUE(walk->sees("3\""));
  const QJsonValue sent = last("v2_place_comment");
  EXPECT_EQ(sent["data"]["audio_length"], "3");
  EXPECT_EQ(sent["files"][0], "audio/aac");
}

TEST_F(CommentList, KeepsWhatItShowsWhenTheServerRefuses) {
  say("mei", "Still here");
  open();
  EXPECT_TRUE(walk->sees("Still here"));
  walk->pass(1);
  server.fault({{"command", "v2_place_commentlist"}, {"do", "refuse"}, {"msg", "Try later"}});
  walk->drag({160, 200}, {160, 450});
  EXPECT_TRUE(walk->sees("Try later"));
  EXPECT_TRUE(walk->shows("Still here"));
}
