#include "messages/older/news_row.h"
#include "messages/older/open.h"
#include "messages/older/person_rows.h"
#include "messages/older/zr_msg_receiver_view.h"
#include "messages/open.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "tests/messages/talk.h"
#include "tests/support/signed_in_walk.h"

namespace {

struct OlderScreens : support::SignedInWalk {
  QJsonObject person(const QString& who) {
    const QString id = server.act({{"who", who}, {"do", "visit"}, {"whom", "lin"}})["person"].toString();
    return {{"id", id}, {"display_name", who}, {"is_vip", "true"}};
  }

  void open(const std::vector<std::shared_ptr<GDataObjectV2>>& rows) {
    const auto page = std::make_shared<kit::Screen>();
    SignedInWalk::open(page);
    page->view()->setBackground(kit::look::page);
    double y = 20;
    for (const auto& row : rows) {
      const auto view = row->createCell();
      if (!view) continue;
      view->setFrame(view->frame().translated(0, y));
      y += row->getCellHeight();
      page->view()->addSubview(view);
    }
    walk->pass(0.5);
  }
};

}  // namespace

TEST_F(OlderScreens, CentreHasATabForEachKind) {
  SignedInWalk::open([] { screens::push(messages::makeMessageCentre(), false); });
  EXPECT_TRUE(walk->sees("commented on your photo"));
  walk->tap(QPointF(160, 42));
  EXPECT_TRUE(walk->sees("likes your photo"));
  walk->tap(QPointF(240, 42));
  const QString first = "CloudCollector";
  walk->sees(first);
  walk->rest();
  walk->drag({280, 140}, {60, 140});
  walk->tap("Delete");
  EXPECT_TRUE(walk->until([&] { return !walk->shows(first); }));
  EXPECT_EQ(server.received("message_deleteall").size(), 1);
}

TEST_F(OlderScreens, ConversationGivesBackWhatCouldNotBeSent) {
  const QString mei = person("mei")["id"].toString();
  for (int i = 1; i <= 25; ++i)
    server.act({{"who", "mei"}, {"do", "message"}, {"whom", "lin"}, {"text", QString("word %1").arg(i)}});
  SignedInWalk::open([&] { messages::openOlderConversation(mei, "Mei"); });
  EXPECT_TRUE(walk->sees("word 25"));
  walk->until([&] {
    if (!walk->shows("Earlier messages")) walk->drag({160, 120}, {160, 480});
    return walk->shows("Earlier messages");
  });
  walk->rest();
  walk->tap("Earlier messages");
  walk->pass(1);
  walk->rest();
  EXPECT_TRUE(walk->until([&] { return listOf(*walk).dataArray.size() == 25 + 6; }));  // as they had talked before
  EXPECT_TRUE(walk->shows("word 6"));                                                  // what was in sight stays

  for (const bool fails : {true, false}) {
    if (fails) server.fault({{"command", "message_write"}, {"do", "refuse"}, {"msg", "Not today"}, {"times", 1}});
    walk->type("Message", "Hello");
    walk->press(Qt::Key_Return);
    EXPECT_TRUE(walk->sees(fails ? "Not today" : "Message sent"));
    EXPECT_TRUE(walk->shows("Hello"));  // in the field again, or in its bubble
    EXPECT_EQ(walk->shows("Message"), !fails);
  }
}

TEST_F(OlderScreens, HaveRowsForNewsAndPeople) {
  const QString date = "Thu, 24 Dec 2026 21:34:00 +0800";
  const auto news = [&](const QJsonArray& list) {
    return QJsonObject{{"User", person("mei")}, {"last_time", date}, {"target", QJsonObject{{"list", list}}}};
  };
  QJsonArray people, photos;
  for (const char* who : {"chen", "emma", "zhou", "su", "xin", "half"}) people << person(who);
  for (int i = 0; i < 4; ++i)
    photos << QJsonObject{{"id", QString::number(i)}, {"audio_length", i}, {"User", person("su")}};
  open({std::make_shared<GAttentionCellData>(news(people)), std::make_shared<GPraiseCellData>(news({photos[1]})),
        std::make_shared<GPraiseCellData>(QJsonObject{{"User", person("emma")}}),  // without a date
        std::make_shared<GMessagePeopleCellData>(QJsonObject{{"username", "Zhou"}, {"is_vip", "true"}}),
        std::make_shared<GGooderListData>(
            QJsonObject{{"display_name", "Lin"}, {"creation_datetime", "3 May"}, {"content", "Lovely"}})});
  for (const char* text : {"now follows", "half", "likes", "'s photo", "Zhou", "3 May", "Lovely"})
    EXPECT_TRUE(walk->shows(text)) << text;
  EXPECT_EQ(GAttentionCellData(news(people)).getCellHeight(), 176);
  EXPECT_EQ(GPraiseCellData(news(photos)).getCellHeight(), 248);

  EXPECT_EQ(ZRMsgReceiverView({{"name", "Mei"}, {"number", "7"}}).recid, "7");
  EXPECT_EQ(ZRMsgReceiverView({{"name", "Mei"}}).width(), 0);
}
