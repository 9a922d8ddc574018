#include "shell/news.h"

#include <QFile>

#include "core/uncaught_exception_handler.h"
#include "shell/heartbeat.h"
#include "tests/shell/shell_walk.h"

using shell::applyNews;

// One answer after the other; what an answer doesn't mention, or words in another way, stays as it was.
TEST_F(ShellWalk, PutsNewsInTheirPlaces) {
  namespace lists = lists;
  lists::write(lists::quickInput,
               QVariantMap{{"comment", QVariantList{"Lovely"}}, {"tag_list", QVariantList{"old"}}});
  preferences().setTagVesion("1");
  const QJsonArray tags{
      QJsonObject{{"tag_type", "system_tag_list"}, {"order", 2}, {"tag_list", QJsonArray{"sea"}}},
      QJsonObject{{"tag_type", "activity_tag_list"}, {"tag_list", QJsonArray{"run"}}}, 5};
  applyNews({{"tags_version", "1"}, {"tags", tags}});
  EXPECT_EQ(lists::read(lists::quickInput).toMap()["tag_list"], QVariantList{"old"});
  applyNews({{"tags_version", "2"}, {"tags", tags}});
  const QVariantMap texts = lists::read(lists::quickInput).toMap();
  EXPECT_EQ(texts["tag_list"], QVariantList{"sea"});
  EXPECT_EQ(texts["comment"], QVariantList{"Lovely"});
  EXPECT_EQ(lists::read(lists::activityTags).toList(), QVariantList{"run"});
  EXPECT_EQ(preferences().getSystemTagOrder().toString(), "2");

  appState().photoAudioLength = appState().commentAudioLength = 30;
  applyNews({{"photo_audio_length", 45}, {"comment_audio_length", 0}});
  EXPECT_EQ(appState().photoAudioLength, 45);
  EXPECT_EQ(appState().commentAudioLength, 30);
  EXPECT_EQ(lists::read(lists::voiceLimits).toMap()["photo_audio_length"], "45");

  applyNews({{"unread_good", 3}, {"unread_at", "4"}, {"unread_comment", QJsonValue()}});
  EXPECT_EQ(appState().good7Num, "3");
  EXPECT_EQ(appState().at7Num, "4");
  appState().bolNotDoMessageCount = true;  // a page of messages has just been read
  applyNews({{"unread_good", 3}});
  applyNews({{"unread_good", 9}});
  EXPECT_EQ(appState().good7Num, "9");
}

TEST_F(ShellWalk, TellsOnceOfANewFan) {
  const auto tell = [](const char* id, const char* name) {
    applyNews({{"new_fan", QJsonObject{{"user_id", id}, {"display_name", name}, {"type", "1"}}}});
  };
  tell("7", "Mei");
  EXPECT_TRUE(walk->sees("follows you"));
  walk->pass(15);
  EXPECT_FALSE(walk->shows("follows you"));
  tell("7", "Mei");
  EXPECT_FALSE(walk->shows("follows you"));
  tell("8", "Chen");
  EXPECT_TRUE(walk->sees("follows you"));
}

// An hour in which one answer of five is late, refused, broken or never comes.
TEST_F(ShellWalk, KeepsItsCountsTrueForAnHourOfFaultsHoweverTheDiceFall) {
  const auto poll = [&] {
    bool done = false;
    shell::rungetNewMessage([&] { done = true; });
    kit::clock::advance(40);
    EXPECT_TRUE(walk->until([&] { return done; }));
  };
  const auto sum = [] { return appState().good7Num.toInt() + appState().comment7Num.toInt(); };
  const auto truth = [&] {
    const QJsonValue now =
        server.ask("message_havenewmsg", {{"uid", session().userID()}}, session().sessionID())["data"];
    return reply::integer(now, "unread_good") + reply::integer(now, "unread_comment");
  };
  poll();
  const int first = sum();
  EXPECT_EQ(first, truth());

  server.fault({{"do", "delay"}, {"seconds", 0.05}, {"chance", 0.05}});
  for (const char* fault : {"drop", "cut", "nonsense", "text", "refuse"})
    server.fault({{"do", fault}, {"chance", 0.04}});
  for (int i = 1; i <= 90; ++i) {
    const int before = sum();
    if (i % 3 == 0) server.act({{"who", "mei"}, {"do", "comment"}, {"whom", "lin"}});
    poll();
    EXPECT_GE(sum(), before);
  }
  server.mend();
  poll();
  EXPECT_EQ(sum(), truth());
  EXPECT_EQ(sum(), first + 30);
}

// Without its acknowledgement a report stays for the next beat.
TEST_F(ShellWalk, BeatsAndGetsRidOfReports) {
  const QString report = ZRUncaughtExceptionHandler::reportFile();
  const auto reports = [&] {
    QStringList all;
    for (const QJsonObject& poll : server.received("message_havenewmsg"))
      if (const QString text = reply::text(poll["data"], "log"); !text.isNull()) all << text;
    return all;
  };
  kit::writeFile(report, "It fell & broke");
  server.fault({{"command", "message_havenewmsg"}, {"do", "refuse"}});
  server.forget();
  const auto heart = shell::timerOnline();
  kit::clock::advance(60);
  EXPECT_TRUE(walk->until([&] { return !reports().isEmpty(); }));
  walk->pass(1);
  EXPECT_TRUE(QFile::exists(report));
  server.mend();
  EXPECT_TRUE(walk->until([&] { return !QFile::exists(report); }));
  EXPECT_EQ(reports().last(), "It%20fell%20%26%20broke");
}
