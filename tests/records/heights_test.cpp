#include <gmock/gmock.h>

#include "core/app_state.h"
#include "core/session_info.h"
#include "photo/older/event_data_object.h"
#include "records/place_data_object.h"

namespace {

QJsonObject comment(const QString& text, const QString& voice = "0") {
  return {{"content", text}, {"audio_length", voice}};
}

std::shared_ptr<PlaceDataObject> post(QJsonObject more = {}, QJsonArray comments = {}) {
  more["Comments"] = QJsonObject{{"list", comments}};
  return std::make_shared<PlaceDataObject>(more);
}

/// The height of a post's first comments alone.
double heightOfComments(const QJsonArray& list) {
  return post({}, list)->getCellHeight() - post()->getCellHeight();
}

}  // namespace

TEST(Heights, OfAPostAreTheSumOfItsParts) {
  session().viewmode = 0;
  const double bare = post()->getCellHeight();
  EXPECT_EQ(bare, 314);
  session().viewmode = 1;
  EXPECT_EQ(post()->getCellHeight(), 414);

  session().viewmode = 0;
  const auto titled = post({{"title", "Sea"}});
  EXPECT_EQ(titled->getCellHeight(), bare + titled->desLab.height() + 5);
  EXPECT_EQ(post({{"tag_new", QJsonArray{"a"}}})->getCellHeight(), bare + 18 + 8);
  EXPECT_EQ(post({{"tag_new", QJsonArray{"a"}}, {"title", "Sea"}})->getCellHeight(),
            titled->getCellHeight() + 5 + 18 + 8);
  EXPECT_EQ(post({{"audio_length", "3"}})->getCellHeight(), bare + 30);
  EXPECT_EQ(post({{"sina_comments_count", "3"}, {"qq_comments_count", "0"}})->getCellHeight(), bare + 30);
}

TEST(Heights, CountThreeCommentsOfAPost) {
  const double line = post({}, {comment("hi")})->commentLabs[0].height();
  const double one = std::max(44.0, 29 + line);
  EXPECT_EQ(heightOfComments({comment("hi")}), 9 + one);
  EXPECT_EQ(heightOfComments({comment("", "3")}), 9 + 53);
  EXPECT_EQ(heightOfComments({comment("hi", "3")}), 9 + 29 + 24 + line - 4);
  EXPECT_EQ(heightOfComments({comment("a"), comment("b"), comment("c"), comment("d"), comment("e")}), 9 + 3 * one);
  EXPECT_EQ(heightOfComments({7, QJsonObject(), comment("hi")}), 9 + 44 + one);
}

TEST(Heights, GiveEachTagARowWhenItIsTooLongForOne) {
  const QString wide(80, 'm');
  EXPECT_EQ(PlaceDataObject::getAlltagsHeight({}), 0);
  EXPECT_EQ(PlaceDataObject::getAlltagsHeight({"a", "b"}), 18);
  EXPECT_EQ(PlaceDataObject::getAlltagsHeight({wide, "b"}), 2 * 18);
  EXPECT_EQ(EventDataObject::getAlltagsHeight(QStringList(7, wide)), 7 * 18 + 12);
}

TEST(Heights, AreRememberedUntilTheyAreReset) {
  session().viewmode = 0;
  const auto record = post();
  EXPECT_EQ(record->getContentHeight(), 359);
  record->_audio_length = "3";
  EXPECT_EQ(record->getContentHeight(), 359);
  record->setOldHeight(0);
  EXPECT_EQ(record->getContentHeight(), 389);
  EXPECT_EQ(record->rowHeight(), 344);

  PlaceDataObject nothing;
  nothing.isNoView = true;
  EXPECT_EQ(nothing.getContentHeight(), ZRAppState::getScreenHeight() - 20);
}

TEST(Heights, OfAnOlderPostAddWhatItsCommentsNeed) {
  session().viewmode = 0;
  const auto height = [](const QJsonObject& more) {
    return std::make_shared<EventDataObject>(more)->getCellHeight();
  };
  const double bare = height({});
  EXPECT_EQ(height({{"target_place_comment_count", "3"}}), bare);
  EXPECT_EQ(height({{"target_place_comment_count", "4"}}), bare + 31);
  EXPECT_EQ(height({{"audio_length", "3"}}), bare + 10);

  const QJsonObject said = {{"display_name", QString(20, 'n')}, {"comment", "hi\nthere"}};
  const EventDataObject event(QJsonObject{{"target_commentlist", QJsonArray{said}}});
  EXPECT_EQ(event.commentLabs[0].text(), QString(14, 'n') + "... : hithere");
  EXPECT_EQ(event.target_place_good_count, "0");
}
