#include "messages/zr_msg_private_cell_data.h"

#include "core/utilities.h"
#include "kit/gesture.h"
#include "kit/image_view.h"
#include "kit/label.h"
#include "kit/self.h"
#include "richtext/emoji_label.h"
#include "screens/zr7_head_view.h"
#include "screens/zr_msg_num_view.h"

constexpr double textLeft = 67;

ZRMsgPrivateCellData::ZRMsgPrivateCellData(const QJsonObject& conversation)
    : GDataObjectV2(conversation),
      contactCellData(conversation),
      text_(contactCellData.emojiContentStr, contactCellData.emojiContentArr, 198,
            {.color = kit::look::secondText, .lines = 1, .fontSize = 13}) {}

std::shared_ptr<kit::View> ZRMsgPrivateCellData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const UserDataObject& who = contactCellData.userData;
  auto head = row->add<ZR7HeadView>(QRectF(13, 10, 45, 45));
  head->setHeadData(who.thumbnail_url, {}, who.userId);
  head->setStar(who.is_vip, who.is_super_star, who.is_organization);
  addFacts(*row);
  row->add<GEmojiLabel>(QPointF(textLeft, 30), text_);
  row->add<kit::ImageView>(QRectF(row->width() - 17, 34, 6, 10), kit::Picture::named("new_right_in_btn.png"));
  row->addSubview(lineCell2({20, row->height(), 300, 0.5}));
  row->addGesture(std::make_shared<kit::LongPressGesture>(kit::guard(this,
                                                                     [this](kit::Gesture::State state) {
                                                                       if (state == kit::Gesture::State::Began &&
                                                                           longPressCell)
                                                                         longPressCell(contactCellData);
                                                                     }),
                                                          1));
  return row;
}

/// The name, as much as there is room for, then how much is unread; at the right, when it was last.
void ZRMsgPrivateCellData::addFacts(kit::View& row) const {
  const MessageContactCellDataObject& shown = contactCellData;
  const double timeWidth = ZRUtilities::getTxtLength(shown.last_time, 10, 150);
  row.add<kit::Label>(QRectF(309 - timeWidth, 8, timeWidth, 21), shown.last_time, kit::font(10), kit::look::hint);
  const double nameWidth = ZRUtilities::getTxtLength(shown.userData.display_name, kit::font(14, true), 150) + 5;
  row.add<kit::Label>(QRectF(textLeft, 8, nameWidth, 21), shown.userData.display_name, kit::font(14, true));
  row.add<ZRMsgNumView>(QPointF(textLeft + nameWidth, 9))->LoadView(shown.unread_count);
}
