#include "invite/g_right_no_image_data.h"

#include "invite/open.h"
#include "kit/button.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"

using kit::Picture;

std::shared_ptr<kit::View> GRightNoImageData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, 280, 300));
  screens::buildImage2(*row, Picture::named(ofFollows_ ? "fan_no.png" : "follow_no.png"), {101, 76, 78, 78});
  auto text = screens::buildLabel(*row, kit::localized(ofFollows_ ? "TKN_NO_FOLLOW" : "TKN_NO_FANS"),
                                  QRectF(20, 159, 240, 36), kit::font(14), kit::look::hint);
  text->setAlignment(Qt::AlignHCenter);
  text->setLines(2);
  if (!ofFollows_) return row;

  auto button = row->add<kit::Button>(QRectF(20, 209, 240, 44), invite::openAddFriends);
  button->setBackgroundImage(Picture::named("follow_null_back.png"));
  button->setTitle(kit::localized("TKN_EVENT_GO2VELLIC_FRIENDS"));
  button->setTitleColor(Qt::white);
  button->setFont(kit::font(14));
  return row;
}
