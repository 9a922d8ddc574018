#include <gmock/gmock.h>

#include <QJsonArray>

#include "records/comment_data_object.h"
#include "records/fields.h"
#include "records/img_data_object.h"
#include "records/older/message_conversation_data_object.h"
#include "records/people_data_object.h"
#include "records/place_data_object.h"

using testing::ElementsAre;

TEST(Readers, TakeTextsAndNothingElse) {
  const UserDataObject user({{"id", "7"}, {"display_name", ""}, {"fan_count", 12}, {"is_vip", QJsonValue::Null}});
  EXPECT_EQ(user.userId, "7");
  EXPECT_FALSE(user.display_name.isNull());
  EXPECT_TRUE(user.fan_count.isNull());
  EXPECT_TRUE(user.is_vip.isNull());
}

TEST(Readers, FindAPersonUnderEveryName) {
  const PeopleDataObject one(
      {{"id", "1"}, {"userid", "2"}, {"name", "Mei"}, {"distance", 120}, {"online", "true"}});
  EXPECT_EQ(one.userId, "1");
  EXPECT_EQ(one.disName, "Mei");
  EXPECT_EQ(one.distance, "120");
  EXPECT_EQ(one.isOnLine, "true");
  EXPECT_EQ(one.lat, "0.0");
  EXPECT_TRUE(one.thumbnailURL.isNull());
  EXPECT_FALSE(one.gender.isNull());

  const PeopleDataObject other(
      {{"user_id", QJsonValue::Null}, {"id", "1"}, {"is_quarvo_vip", "false"}, {"is_vip", "true"}});
  EXPECT_EQ(other.userId, "1");
  EXPECT_EQ(other.isVip, "false");
}

TEST(Readers, PreferTheSmallestPictureOfATile) {
  QJsonObject tile = {{"thumbnail_url", "b"}, {"target_littleModle_thumbnail_url", "a"}};
  EXPECT_EQ(ImgDataObject(tile).thumbnailURL, "b");
  tile["s_thumbnail_url"] = "c";
  EXPECT_EQ(ImgDataObject(tile).thumbnailURL, "c");
  tile["s_thumbnail_url"] = QJsonValue::Null;
  EXPECT_EQ(ImgDataObject(tile).thumbnailURL, "b");
  EXPECT_TRUE(ImgDataObject(QJsonArray{tile}).thumbnailURL.isNull());
}

TEST(Readers, SayDatesAndKeepWhatIsNone) {
  const QString date = "Tue, 5 Nov 2013 09:05:07 +0800";
  EXPECT_TRUE(records::age(date).contains(QRegularExpression("^\\d")));
  EXPECT_EQ(records::age("once upon a time"), "once upon a time");
  EXPECT_EQ(MessageConversationDataCellObject({{"create_time", date}}).create_time.size(), 11);
  EXPECT_EQ(MessageConversationDataCellObject({{"create_time", "11-05 09:05"}}).create_time, "11-05 09:05");
}

TEST(Readers, CutACommentForDisplayOnlyWhenItIsShown) {
  const QJsonObject comment = {
      {"content", "hi [哈哈] @mei"}, {"User", QJsonObject{{"id", "7"}}}, {"comment_id", "9"}};
  const CommentDataObject shown(comment), unseen(comment, true);
  EXPECT_THAT(shown.emojiContentArr, testing::Contains("[哈哈]"));
  EXPECT_EQ(shown.cid, "9");
  EXPECT_TRUE(shown.commentId.isNull());
  EXPECT_EQ(unseen.user.userId, "7");
  EXPECT_TRUE(unseen.emojiContentArr.isEmpty());
}

TEST(Readers, ChangeOnlyWhatAPostReplyHolds) {
  auto post = std::make_shared<PlaceDataObject>(
      QJsonObject{{"id", "1"}, {"title", "Sea"}, {"is_good", "true"}, {"tag_new", QJsonArray{"sun", 3, "sand"}}});
  EXPECT_THAT(post->_tag_new, ElementsAre("sun", "sand"));
  post->loadData({{"good_count", "4"}, {"is_good", QJsonValue::Null}});
  EXPECT_EQ(post->_title, "Sea");
  EXPECT_EQ(post->_good_count, "4");
  EXPECT_TRUE(post->_is_good.isNull());
  EXPECT_EQ(post->desLab.text(), "Sea");
}
