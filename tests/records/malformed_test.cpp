#include <gmock/gmock.h>

#include <QJsonArray>
#include <random>
#include <thread>

#include "photo/older/event_data_object.h"
#include "records/comment_data_object.h"
#include "records/img_data_object.h"
#include "records/older/message_conversation_data_object.h"
#include "records/people_data_object.h"
#include "records/place_data_object.h"

namespace {

/// Makes replies that are nearly right: each value may be of another kind, missing, empty or huge.
class Spoiler {
 public:
  explicit Spoiler(unsigned seed) : random_(seed) {}

  QJsonObject reply(int depth = 0) {
    static const QStringList keys = {"id",
                                     "user_id",
                                     "title",
                                     "content",
                                     "comment",
                                     "create_time",
                                     "creation_datetime",
                                     "thumbnail_url",
                                     "audio",
                                     "audio_length",
                                     "video_length",
                                     "good_count",
                                     "play_count",
                                     "display_name",
                                     "target_name",
                                     "effect_type_name",
                                     "target_effect_type_name",
                                     "target_place_comment_count",
                                     "havenextpage",
                                     "total",
                                     "distance",
                                     "is_vip",
                                     "User",
                                     "Comments",
                                     "list",
                                     "tag_new",
                                     "target_tag_new",
                                     "target_commentlist",
                                     "my_summary",
                                     "contact_summary",
                                     "people_list",
                                     "s_thumbnail_url"};
    QJsonObject made;
    for (const QString& key : keys)
      if (pick(4) < (depth ? 1 : 3)) made[key] = value(depth);
    return made;
  }

 private:
  int pick(int below) { return int(random_() % unsigned(below)); }

  QJsonValue value(int depth) {
    switch (pick(depth > 1 ? 8 : 12)) {
      case 0:
        return QJsonValue::Null;
      case 1:
        return pick(2) == 0;
      case 2:
        return (pick(2000) - 1000) * 1e300;
      case 3:
        return "";
      case 4:
        return "-99999999999999999999";
      case 5:
        return "Tue, 5 Nov 2013 09:05:07 +0800";
      case 6:
        return text(pick(3000) == 0 ? 200000 : 40);
      case 7:
        return QString::number(pick(100));
      case 8:
        return reply(depth + 1);
      default: {
        QJsonArray list;
        for (int i = pick(5); i > 0; --i) list.append(pick(3) ? QJsonValue(reply(depth + 1)) : value(depth + 1));
        return list;
      }
    }
  }

  QString text(int most) {
    static const QStringList bits = {"[",       "]", "[哈哈]", "#", "@",      " ",     "\n",
                                     "http://", "a", "中",     "😀", "\u200d", "\u202e"};
    QString made;
    while (made.size() < most) made += bits[pick(int(bits.size()))];
    made += QChar(0xD83D);  // half an emoji
    return made;
  }

  std::mt19937 random_;
};

}  // namespace

TEST(Records, TakeWhateverAServerSendsOnAnyThread) {
  const auto readMany = [](unsigned seed) {
    Spoiler spoiler(seed);
    for (int i = 0; i < 2500; ++i) {
      const QJsonObject reply = spoiler.reply();
      const auto post = std::make_shared<PlaceDataObject>(reply);
      const auto event = std::make_shared<EventDataObject>(reply);
      EXPECT_GE(post->getContentHeight(), 314) << seed << ' ' << i;
      EXPECT_GE(event->getContentHeight(), 314) << seed << ' ' << i;
      EXPECT_EQ(post->commentLabs.size(), std::min<size_t>(3, size_t(post->_commentData.commentList.size())));
      CommentDataObject{reply};
      CommentArrayDataObject{reply};
      ImgDataObject{reply};
      PeopleDataObject{reply};
      MessageConversationDataObject{reply};
      MessageConversationDataCellObject{reply};
    }
  };
  std::vector<std::thread> threads;
  for (unsigned seed = 1; seed <= 4; ++seed) threads.emplace_back(readMany, seed);
  for (std::thread& thread : threads) thread.join();
}
