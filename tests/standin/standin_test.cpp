#include "tests/support/standin.h"

#include <gmock/gmock.h>

#include <QBuffer>
#include <QImage>
#include <QSet>

using support::Standin;

static QJsonObject listing(int num, const QJsonValue& since = "") {
  return {{"type", "follow"}, {"num", QString::number(num)}, {"since_id", since}};
}

TEST(Standin, LogsInWithTheRightPasswordOnly) {
  Standin server;
  EXPECT_EQ(server.ask("security_login", {{"username", "lin"}, {"password", "wrong12"}})["rsp"], "0");
  EXPECT_FALSE(server.login().isEmpty());
  // As the client sends it: enciphered.
  const QJsonObject sent{{"username", "lin"}, {"password", "VlpxtE9DO/0="}, {"encrypt", "1"}};
  EXPECT_EQ(server.ask("security_login", sent)["rsp"], "1");
}

TEST(Standin, PagesOnWhileNewPostsArrive) {
  Standin server;
  const QString lin = server.login();
  QSet<QString> seen;
  QJsonValue since = "";
  for (int page = 0; page < 4; ++page) {
    const QJsonValue data = server.ask("v2_event_list", listing(20, since), lin)["data"];
    for (const QJsonValue& post : data["list"].toArray()) {
      seen << post["id"].toString();
      EXPECT_EQ(post["Comments"]["list"].toArray().size(), std::min(3, post["comment_count"].toString().toInt()));
    }
    since = data["since_id"];
    server.act({{"who", "mei"}, {"do", "post"}});
  }
  EXPECT_EQ(seen.size(), 80);
}

TEST(Standin, KeepsWhatIsPosted) {
  Standin server;
  QByteArray jpeg;
  QBuffer buffer(&jpeg);
  QImage red(64, 64, QImage::Format_RGB32);
  red.fill(Qt::red);
  red.save(&buffer, "jpg");
  const QString lin = server.login();
  const QJsonValue stored =
      server.ask("v2_place_uploadmedia", {}, lin, {{"image/jpeg", jpeg}, {"audio/aac", "voice"}});
  const QJsonObject details{{"title", "Red! #colours#"},
                            {"file", stored["data"]["file"]},
                            {"audio", stored["data"]["audio"]},
                            {"audio_length", "3"}};
  ASSERT_EQ(server.ask("v2_place_addphotodetail", details, lin)["rsp"], "1");

  server.stop();
  server.start();
  const QJsonValue post = server.ask("v2_event_list", listing(1), lin)["data"]["list"][0];
  EXPECT_EQ(post["title"], "Red! #colours#");
  EXPECT_EQ(post["tag_new"][0], "colours");
  EXPECT_EQ(post["audio_length"], "3");
  EXPECT_EQ(post["User"]["id"], "1");
}

TEST(Standin, RefusesAClipThatCannotBeRead) {
  Standin server;
  EXPECT_EQ(server.ask("v2_place_uploadvideo", {}, server.login(), {{"video/mp4", "no film"}})["rsp"], "0");
}

// Whoever is named in the data, the session decides.
TEST(Standin, LetsNobodyActForOthers) {
  Standin server;
  const QString lin = server.login();
  const QString other = server.act({{"who", "mei"}, {"do", "post"}})["id"].toString();
  EXPECT_EQ(server.ask("place_delplace", {{"placeids", other}, {"uid", "2"}}, lin)["rsp"], "0");
  server.ask("message_write", {{"list", QJsonArray{"3"}}, {"body", "hello"}, {"userid", "2"}}, lin);
  const QJsonObject talk{{"selfid", "2"}, {"userid", "3"}, {"num", "1"}, {"offset", "0"}};
  EXPECT_EQ(server.ask("v2_message_conversation", talk, lin)["data"]["list"][0]["sender_id"], "1");
  EXPECT_EQ(server.ask("v2_message_conversation", talk)["rsp"], "0");
}

TEST(Standin, TakesListsAsListsAndTextsAsTexts) {
  Standin server;
  const QString lin = server.login();
  const QJsonArray list{"3"};
  EXPECT_EQ(server.ask("message_write", {{"list", "3"}, {"body", "hello"}}, lin)["rsp"], "0");
  EXPECT_EQ(server.ask("message_delete", {{"list", "3"}}, lin)["rsp"], "0");
  EXPECT_EQ(server.ask("people_addfollow", {{"followid", list}}, lin)["rsp"], "0");
  EXPECT_EQ(server.ask("place_delplace", {{"placeids", list}}, lin)["rsp"], "0");
}

TEST(Standin, TakesHostileInputAsText) {
  Standin server;
  const QString lin = server.login(), quote = "'; drop table posts; --";
  for (const char* command : {"search_searchuser", "search_lookup", "v2_place_customizedsquaredetail"})
    EXPECT_EQ(server.ask(command,
                         {{"searchkey", quote},
                          {"query", quote},
                          {"type", "tag"},
                          {"sub_type", quote},
                          {"num", quote},
                          {"offset", "-9"},
                          {"since_id", quote}},
                         lin)["rsp"],
              "1")
        << command;
  EXPECT_EQ(server.ask("v2_event_list", listing(1), lin)["data"]["list"].toArray().size(), 1);
}

TEST(Standin, TellsWhatOthersDid) {
  Standin server;
  const QString lin = server.login();
  const QJsonObject all{{"num", "50"}, {"offset", "0"}}, poll{{"uid", "1"}};
  server.ask("v2_message_remindlist", all, lin);
  server.ask("v2_user_getfans", {{"user_id", "1"}}, lin);
  server.ask("people_block", {{"userid", "12"}, {"action", "block"}}, lin);  // ends their following
  const QJsonValue before = server.ask("message_havenewmsg", poll, lin)["data"];
  EXPECT_EQ(before["unread_good"], "0");
  EXPECT_EQ(before["new_fans_count"], "0");

  const QJsonValue since = server.ask("v2_message_newconversation", {{"since_id", "0"}}, lin)["data"]["since_id"];
  const QString post = server.act({{"who", "lin"}, {"do", "post"}})["id"].toString();
  server.act({{"who", "mei"}, {"do", "like"}, {"post", post}});
  server.act({{"who", "chen"}, {"do", "comment"}, {"post", post}, {"text", "Hi @林小满"}});
  server.act({{"who", "grace"}, {"do", "follow"}, {"whom", "lin"}});
  for (int i = 0; i < 60; ++i) server.act({{"who", "mei"}, {"do", "message"}, {"whom", "lin"}, {"text", "more"}});
  server.act({{"who", "mei"}, {"do", "message"}, {"whom", "lin"}, {"text", "one"}});
  const QJsonValue after = server.ask("message_havenewmsg", poll, lin)["data"];
  for (const char* count : {"unread_good", "unread_comment", "unread_at", "new_fans_count"})
    EXPECT_EQ(after[count], "1") << count;
  const QJsonValue news = server.ask("v2_message_newconversation", {{"since_id", since}}, lin)["data"]["list"][0];
  EXPECT_EQ(news["messages"].toArray().last()["content"], "one");
}

TEST(Standin, SomethingOfEachKindHappensToWhoeverIsThere) {
  Standin server;
  const QString lin = server.login();
  server.act({{"who", "lin"}, {"do", "post"}});
  const QJsonObject all{{"num", "50"}, {"offset", "0"}};
  QSet<QString> before, kinds;
  for (const QJsonValue& each : server.ask("v2_message_remindlist", all, lin)["data"]["list"].toArray())
    before << each["id"].toString();
  for (int i = 0; i < 9; ++i) server.act({{"who", "lin"}, {"do", "live"}});
  for (const QJsonValue& each : server.ask("v2_message_remindlist", all, lin)["data"]["list"].toArray())
    if (!before.contains(each["id"].toString())) kinds << each["operation_type"].toString();
  EXPECT_EQ(kinds, (QSet<QString>{"1", "2", "3", "5", "6", "7", "9"}));
}

// Nobody writes as somebody who can answer for themselves.
TEST(Standin, MessagesAreAnsweredOnceUnlessSomebodyIsThere) {
  Standin server;
  const QString mei = server.login("mei");
  const auto talk = [&](const char* other) {
    for (int i = 0; i < 2; ++i) server.act({{"who", "mei"}, {"do", "live"}});
    const QJsonObject asked{{"userid", server.act({{"who", other}, {"do", "visit"}, {"whom", "mei"}})["person"]},
                            {"num", "50"}};
    return server.ask("v2_message_conversation", asked, mei)["data"]["list"].toArray().size();
  };
  server.login("chen");
  for (const char* other : {"emma", "chen"}) server.act({{"who", "mei"}, {"do", "message"}, {"whom", other}});
  EXPECT_EQ(talk("emma"), 2);
  EXPECT_EQ(talk("chen"), 1);
}

TEST(Standin, FindsWhatItSaysInEnglish) {
  Standin server;
  const QString lin = server.login();
  const QJsonObject search{{"searchkey", "fallen"}, {"num", "20"}, {"offset", "0"}};
  EXPECT_EQ(server.ask("search_place", search, lin)["data"]["data"].toArray().size(), 0);
  for (const char* word : {"crunch", "Autumn", "#Autumn#"}) {
    QJsonObject wanted = search;
    wanted["searchkey"] = word;
    const QString found = server.ask("search_place", wanted, lin)["data"]["data"][0]["title"].toString();
    EXPECT_TRUE(found.contains("#Autumn#")) << word;
  }
  const QString post =
      server.act({{"who", "lin"}, {"do", "post"}, {"text", "With @Chen_Ye #Autumn#"}})["id"].toString();
  const QJsonObject tag{{"type", "tag"}, {"value", "Autumn"}, {"num", "5"}};
  EXPECT_EQ(server.ask("v2_place_customizedsquaredetail", tag, lin)["data"]["list"][0]["id"], post);
  EXPECT_EQ(server.ask("message_havenewmsg", {{"uid", "3"}}, server.login("chen"))["data"]["unread_at"]
                    .toString()
                    .toInt() > 0,
            true);
}

TEST(Standin, MisbehavesOnRequest) {
  Standin server;
  const auto rsp = [&server] { return server.ask("canwhitereg")["rsp"]; };
  server.fault({{"command", "canwhitereg"}, {"do", "refuse"}, {"times", 1}});
  EXPECT_EQ(rsp(), "0");
  EXPECT_EQ(rsp(), "1");
  for (const char* fault : {"cut", "drop", "nonsense", "text", "status"}) {
    const int id = server.fault({{"do", fault}});
    EXPECT_NE(rsp(), "1") << fault;
    server.mend(id);
    EXPECT_EQ(rsp(), "1") << fault;
  }
  server.forget();
  rsp();
  EXPECT_EQ(server.received().size(), 1);
  EXPECT_EQ(server.received("canwhitereg").size(), 1);
}

TEST(Standin, BeginsAnew) {
  Standin server;
  const QString post = server.act({{"who", "mei"}, {"do", "post"}})["id"].toString();
  server.reset();
  EXPECT_EQ(server.ask("v2_place_detail", {{"id", post}})["rsp"], "0");
  EXPECT_FALSE(server.login().isEmpty());
}

TEST(Standin, LetsInWhoeverProvesTheirNumberAgain) {
  Standin server;
  const auto signUp = [&] {
    server.ask("v2_security_getcode", {{"phone", "13912345678"}});
    return server.ask("v2_user_register",
                      {{"login_name", "13912345678"}, {"reg_type", "phone"}, {"captcha", "123456"}});
  };
  const QJsonValue first = signUp()["data"], again = signUp()["data"];
  EXPECT_FALSE(first["user_id"].toString().isEmpty());
  EXPECT_EQ(again["user_id"], first["user_id"]);
  const auto finish = [&](const QString& sid) {
    return server.ask("v2_user_setbasicinfo", {{"display_name", "Nova"}, {"password", "forgotten1"}}, sid)["rsp"];
  };
  EXPECT_EQ(finish(again["sid"].toString()), "1");
  EXPECT_EQ(signUp()["rsp"], "0") << "who is known logs in";

  const auto logIn = [&] {
    return server.ask("security_login", {{"username", "13912345678"}, {"password", "quarvo1"}})["rsp"];
  };
  EXPECT_EQ(logIn(), "0");
  server.ask("security_register", {{"regtype", "oneclickreg"}, {"phone", "13912345678"}, {"authcode", "123456"}});
  EXPECT_EQ(logIn(), "1");
}

TEST(Standin, PagesOnWhileSomeAreUnfollowed) {
  Standin server;
  const QString lin = server.login();
  const QJsonValue me = server.act({{"who", "lin"}, {"do", "visit"}, {"whom", "mei"}})["person"];
  const auto page = [&](const QJsonValue& since) {
    return server.ask("v2_user_getfollows", {{"user_id", me}, {"num", "10"}, {"offset", "0"}, {"since_id", since}},
                      lin)["data"];
  };
  const QJsonValue first = page(""), next = page(first["since_id"]);
  for (const QJsonValue& person : first["list"].toArray())
    server.ask("people_delfollow", {{"followid", person["id"]}}, lin);
  EXPECT_EQ(page(first["since_id"])["list"][0]["id"], next["list"][0]["id"]);
  EXPECT_FALSE(next["list"][0]["id"].toString().isEmpty());
}
