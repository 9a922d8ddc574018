#include "people/zr_friend_choose_cell.h"

#include "core/reply.h"

ZRFriendChooseCell::ZRFriendChooseCell(const QJsonObject& person) : View({0, 0, kit::screenWidth, 60}) {
  face_ = add<ZR7HeadView>(QRectF(8, 8, 48, 48));
  face_->setTouchable(false);
  name_ = add<kit::Label>(QRectF(65, 20, 210, 20), QString(), kit::font(15));
  show(person);
}

void ZRFriendChooseCell::show(const QJsonObject& person) {
  const auto text = [&](const char* key) { return reply::text(person, key); };
  face_->setHeadData(reply::text(person, "thumbnail_url", ""), kit::Picture::named("event_headRect.png"),
                     text("userid"));
  face_->setStar(text("is_vip"), text("is_super_star"), text("is_organization"));
  name_->setText(text("vellic_display_name"));
}
