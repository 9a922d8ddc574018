#include "messages/older/zr_msg_detail_cell.h"

#include "kit/image_view.h"
#include "kit/label.h"
#include "richtext/emoji_label.h"
#include "screens/zr7_head_view.h"

ZRMsgDetailCell::ZRMsgDetailCell(const QJsonObject& message, std::shared_ptr<const Talkers> talkers)
    : GDataObjectV2(message),
      talk(message),
      talkers_(std::move(talkers)),
      text_(talk.emojiContentStr, talk.emojiContentArr, 194,
            {.color = kit::look::text, .lines = 20, .fontSize = 14}) {}

std::shared_ptr<kit::View> ZRMsgDetailCell::createCell() {
  constexpr double wide = 220, inset = 13, side = 40;
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const bool isMine = talk.sender_id == talkers_->myself.userId;
  const double left = isMine ? 40 : 60, bottom = row->height() - 6;
  row->add<kit::ImageView>(QRectF(left, 5, wide, text_.height() + 31),
                           kit::Picture::named(isMine ? "bubble2_new.png" : "bubble_new.png"));
  row->add<kit::Label>(QRectF(left + inset, 7, wide - 2 * inset, 21), talk.create_time, kit::font(10),
                       kit::look::secondText)
      ->setAlignment(isMine ? Qt::AlignRight : Qt::AlignLeft);
  row->add<GEmojiLabel>(QPointF(left + inset, 26), text_);
  const UserDataObject& sender = isMine ? talkers_->myself : talkers_->other;
  row->add<ZR7HeadView>(QRectF(isMine ? 270 : 10, bottom - side, side, side))
      ->setHeadData(sender.thumbnail_url, {}, sender.userId);
  return row;
}
