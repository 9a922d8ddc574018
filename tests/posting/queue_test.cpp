#include <QDir>

#include "core/cached_lists.h"
#include "kit/files.h"
#include "shell/open.h"
#include "tests/posting/posting_walk.h"

using testing::ElementsAre;

namespace {

struct Queue : PostingWalk {
  void post(const QString& title, int picture = 3) {
    compose(photograph(picture));
    walk->type("Say something about it...", title);
    walk->tap("Send");
    walk->reaches(mainScreens);
  }
  bool isEmpty() {
    return walk->until([] { return queue().uploadQueue().empty(); });
  }
  QStringList made() {
    QStringList titles;
    for (const QJsonObject& sent : server.received("v2_place_addphotodetail"))
      titles << sent["data"]["title"].toString();
    return titles;
  }
};

}  // namespace

TEST_F(Queue, KeepsWhatWasRefusedForTheNextStart) {
  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "refuse"}});
  post("Sea");
  walk->tap("Not sent. Tap to try again");
  walk->reaches("ZRUploadViewController");
  walk->sees("Not sent");

  const QString sid = session().sessionID();
  session().userID = QString();  // as nobody has logged out
  start();
  server.mend();
  walk->reaches(mainScreens);
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != sid; }));
  walk->tap("Not sent. Tap to try again");
  walk->tap("Retry all");
  walk->sees("Uploading...");
  walk->sees("Posted");
  walk->sees("All your photos have arrived");
  const auto media = server.received("v2_place_uploadmedia");
  ASSERT_EQ(media.size(), 2);
  EXPECT_TRUE(media[0]["json"].toString().contains(sid));
  EXPECT_FALSE(media[1]["json"].toString().contains(sid));
  EXPECT_EQ(countOf("Sea"), 1);
}

/// The newest first; whoever comes next finds nothing of it, and sends nothing of it.
TEST_F(Queue, GoesOnOnceItsUserIsBack) {
  const int slow = server.fault({{"command", "v2_place_uploadmedia"}, {"do", "delay"}, {"seconds", 1}});
  post("One");
  post("Two");
  post("Three");
  walk->sees("Uploading...");
  EXPECT_TRUE(walk->until([&] { return made().size() == 2; }));
  EXPECT_THAT(made(), ElementsAre("One", "Three"));
  EXPECT_TRUE(walk->until([&] { return server.received("v2_place_uploadmedia").size() == 3; }));

  shell::logout();
  EXPECT_TRUE(queue().uploadQueue().empty());
  server.mend(slow);
  logIn("mei");
  walk->reaches(mainScreens);
  post("Mine");
  EXPECT_TRUE(isEmpty());
  EXPECT_THAT(made(), ElementsAre("One", "Three", "Mine"));

  shell::logout();
  logIn("lin");
  walk->reaches(mainScreens);
  walk->sees("Two");  // in the feed
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(countOf("Two"), 1);
  EXPECT_EQ(countOf("Two", "mei"), 0);
}

TEST_F(Queue, TellsHowEachPostFares) {
  server.fault({{"command", "v2_place_uploadmedia"}, {"do", "delay"}, {"seconds", 1}, {"times", 2}});
  post("One");
  walk->sees("Uploading...");
  post("Two");
  for (const char* title : {"One", "Two"}) {
    walk->sees("Uploading...");
    walk->sees("Posted");
    walk->sees(title);
  }

  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "refuse"}, {"msg", "No cats today"}, {"times", 1}});
  post("Cat");
  walk->sees("No cats today");
  walk->tap("Not sent. Tap to try again");
  walk->reaches("ZRUploadViewController");
  walk->pass(10);  // the toast has gone, the reason stays
  EXPECT_TRUE(walk->shows("No cats today"));
}

TEST_F(Queue, ANewPostStandsOnTheOwnPage) {
  const auto openOwnPage = [this] {
    walk->tap(QPointF(27, 541));  // the left drawer
    walk->sees("Lin_Xiaoman");
    walk->tap(QPointF(52, 74));
  };
  openOwnPage();
  walk->sees("53 photos");
  shell::go2EventHomeViewController();
  post("Sea");
  EXPECT_TRUE(isEmpty());
  openOwnPage();
  walk->sees("54 photos");
}

TEST_F(Queue, AsksForAPostWhoseAnswerWasLost) {
  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "lose"}, {"times", 1}});
  post("Sea");
  walk->sees("Posted");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(countOf("Sea"), 1);

  // It never got there; then nobody can be asked.
  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "drop"}, {"times", 1}});
  const int deaf = server.fault({{"command", "v2_user_photos"}, {"do", "drop"}});
  post("Hill");
  walk->tap("Not sent. Tap to try again");
  server.mend(deaf);
  walk->tap("Retry all");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(countOf("Hill"), 1);
}

/// The server carries it out when the client has long given up.
TEST_F(Queue, LooksOnceMoreBeforeTheNextTry) {
  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "drop"}, {"times", 1}});
  post("Late");
  walk->tap("Not sent. Tap to try again");
  walk->reaches("ZRUploadViewController");
  const QJsonObject late = server.received("v2_place_addphotodetail").value(0);
  server.ask("v2_place_addphotodetail", late["data"].toObject(), late["sid"].toString());
  walk->tap("Retry all");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(countOf("Late"), 1);
}

/// A photograph without words, posted from the user's other phone, is like this one in all but the picture.
TEST_F(Queue, TakesNoOtherPhotographForItsOwn) {
  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "drop"}, {"times", 1}});
  post("");
  walk->sees("Not sent. Tap to try again");
  server.act({{"who", "lin"}, {"do", "post"}, {"text", ""}});
  const auto before = postsOf("lin").size();
  walk->tap("Not sent. Tap to try again");
  walk->tap("Retry all");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(postsOf("lin").size(), before + 1);
}

/// Whoever tidies up a computer empties the folder of caches.
TEST_F(Queue, WaitsWhereNobodyTidiesUp) {
  const int deaf = server.fault({{"command", "v2_place_uploadmedia"}, {"do", "drop"}});
  post("Sea");
  walk->tap("Not sent. Tap to try again");
  QDir(kit::cachesFolder()).removeRecursively();
  server.mend(deaf);
  walk->tap("Retry all");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(countOf("Sea"), 1);
  EXPECT_FALSE(lists::read(lists::accounts).toList().isEmpty());
}

/// Some servers keep the name of a picture to themselves. There the words and the time must do.
TEST_F(Queue, KnowsAPostByItsTimeWhereNothingElseTells) {
  const auto postOf = [](const char* id, int seconds) {
    const QString time = QDateTime::currentDateTimeUtc().addSecs(seconds).toString(Qt::RFC2822Date);
    return QJsonObject{
        {"id", id}, {"title", "Fog"}, {"create_time", time}, {"thumbnail_url", "http://a.example/1"}};
  };
  const auto lists = [&](const char* id, int seconds) {
    return server.fault(
        {{"command", "v2_user_photos"},
         {"do", "answer"},
         {"answer",
          QJsonObject{
              {"rsp", 1},
              {"data", QJsonObject{{"photos", QJsonObject{{"list", QJsonArray{postOf(id, seconds)}}}}}}}}});
  };
  server.fault({{"command", "v2_place_addphotodetail"},
                {"do", "answer"},
                {"times", 1},
                {"answer", QJsonObject{{"rsp", 1}, {"data", postOf("900001", 0)}}}});
  post("Fog");
  EXPECT_TRUE(isEmpty());

  server.fault({{"command", "v2_place_addphotodetail"}, {"do", "drop"}, {"times", 2}});
  const int deaf = server.fault({{"command", "v2_user_photos"}, {"do", "drop"}});
  post("Fog");
  walk->until([&] { return made().size() == 2; });
  const int soon = lists("900002", 0);
  walk->tap("Not sent. Tap to try again");
  server.mend(deaf);
  walk->tap("Retry all");
  EXPECT_TRUE(isEmpty());
  EXPECT_EQ(made().size(), 2);
  server.mend(soon);
  lists("900003", 60);
  goBack();
  walk->reaches(mainScreens);
  post("Fog");
  walk->sees("Not sent. Tap to try again");
}

TEST_F(Queue, DeletesAPostWithItsFiles) {
  server.fault({{"command", "v2_place_uploadmedia"}, {"do", "drop"}});
  post("Sea");
  walk->tap("Not sent. Tap to try again");
  walk->reaches("ZRUploadViewController");
  const QString name = queue().uploadQueue().front()->urlFromFile;
  tapAt(284, 100);
  walk->sees("All your photos have arrived");
  EXPECT_TRUE(ImageFileManager::sharedImageFileManager().getImageAsDataFromImageDirectory(name).isNull());
  goBack();
  walk->reaches(mainScreens);
  EXPECT_FALSE(walk->shows("Not sent. Tap to try again"));
}
