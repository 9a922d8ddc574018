#include "comments/g_comment_list_cell_data.h"

#include "comments/open.h"
#include "core/account.h"
#include "core/utilities.h"
#include "kit/button.h"
#include "kit/self.h"
#include "protocol/comments.h"
#include "records/fields.h"
#include "richtext/emoji_label.h"
#include "screens/play_button.h"
#include "screens/zr7_head_view.h"

using kit::Picture;

namespace {

constexpr int least = 66;
constexpr double textLeft = 65, textTop = 34, right = 308;

}  // namespace

GCommentListCellData::GCommentListCellData(const QJsonObject& comment, bool isThirdComment)
    : GDataObjectV2(comment),
      commentData(comment),
      isThirdComment_(isThirdComment),
      isSpoken_(!commentData.audio.isEmpty()),
      text_(commentData.content.isEmpty()
                ? richtext::RichText()
                : richtext::RichText(commentData.emojiContentStr, commentData.emojiContentArr, 225,
                                     {.color = kit::look::text,
                                      .lines = 8,
                                      .fontSize = 13,
                                      .topics = !isThirdComment,
                                      .mentions = !isThirdComment})) {}

int GCommentListCellData::getCellHeight() {
  const double text = text_.isNull() ? 0 : text_.height();
  if (isSpoken_) return int(least + text);
  return text > 31 ? int(least + text - 21) : least;
}

std::shared_ptr<kit::View> GCommentListCellData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  addAvatar(*row);
  addName(*row);
  if (!text_.isNull()) row->add<GEmojiLabel>(QPointF(textLeft, textTop), text_);
  if (isSpoken_) {
    const double y = text_.isNull() ? 32 : textTop + text_.height() + 3;
    row->add<PlayButton>(
        QPointF(textLeft, y), commentData.audio, commentData.audio_length, [id = commentData.commentId] {
          account::work([id] { return ZRJsonCenter::vl_addCommentPlacePlayCount(id); }, [](const Reply&) {});
        });
  }
  addReply(*row);
  row->addSubview(lineCell2({20, row->height(), 300, 0.5}));
  return row;
}

void GCommentListCellData::addAvatar(kit::View& row) const {
  const UserDataObject& user = commentData.user;
  auto head = row.add<ZR7HeadView>(QRectF(13, 13, 40, 40));
  head->setHeadData(isThirdComment_ ? commentData.avatar : user.thumbnail_url, {}, user.userId);
  if (!isThirdComment_) return head->setStar(user.is_vip, user.is_super_star, user.is_organization);
  row.add<kit::Button>(head->frame(), kit::guard(this, [this] { tell(&GCommentListDelegate::doClickHeadPic); }));
}

void GCommentListCellData::addName(kit::View& row) const {
  const QString time = records::age(commentData.create_time);
  const double timeWidth = ZRUtilities::getTxtLength(time, 12, 120), timeLeft = right - timeWidth;
  row.add<kit::Label>(QRectF(timeLeft, 10, timeWidth, 21), time, kit::font(12), kit::look::hint);
  const Picture clock = Picture::named("ev-detailClock.png");
  row.add<kit::ImageView>(QRectF({timeLeft - clock.size().width() - 3, 15}, clock.size()), clock);
  const QString& name = isThirdComment_ ? commentData.third_user_name : commentData.user.display_name;
  row.add<kit::Label>(QRectF(textLeft, 10, timeLeft - 22 - textLeft, 21), name, kit::font(14, true),
                      kit::look::secondText);
}

void GCommentListCellData::addReply(kit::View& row) {
  row.add<kit::Button>(QRectF(kit::screenWidth - 44, (row.height() - 44) / 2 + 10, 44, 44),
                       kit::guard(this, [this] { tell(&GCommentListDelegate::doClickReplay); }))
      ->setImage(Picture::named("message_reply_icon.png"));
}

void GCommentListCellData::tell(void (GCommentListDelegate::*what)(const QJsonObject&)) const {
  if (const auto screen = commentDelegate.lock()) (*screen.*what)(cellData);
}
