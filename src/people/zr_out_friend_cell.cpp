#include "people/zr_out_friend_cell.h"

#include "core/session_info.h"
#include "invite/open.h"
#include "kit/outside.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/contact_list.h"
#include "protocol/invitations.h"
#include "screens/busy.h"
#include "screens/follow.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

std::shared_ptr<kit::View> ZROutFriendCell::createCell() {
  constexpr QRectF face(8, 8, 48, 48);
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  auto avatar = row->add<GImageView>(face);
  avatar->setRound(face.width() / 2);
  avatar->loadImage(reply::text(cellData, "avatar"),
                    Picture::named(isphoneTag() ? "default_head_L.png" : "default_head.png"));
  screens::buildImage2(*row, Picture::named("follow_userHead.png"), face);
  const QString name = isphoneTag() ? people::titleOf(cellData) : reply::text(cellData, "nick");
  auto label = kit::make<kit::Label>(QRectF(64, 22, 174, 21), name, kit::font(14, true), kit::look::secondText);
  label->setTouchable(false);
  if (isphoneTag())
    row->addSubview(label);
  else
    screens::buildBlankBtn(*row, row->bounds(), kit::guard(this, [this] { gotoME(); }))->addSubview(label);
  auto button = row->add<kit::Button>(QRectF(246, 20, 64, 24), kit::guard(this, [this] { doWithFollow(); }));
  button->setFont(kit::font(12));
  buttonFollow_ = button;
  show(didInvite_);
  return row;
}

void ZROutFriendCell::show(bool invited) {
  didInvite_ = invited;
  if (const auto button = buttonFollow_.lock())
    screens::dressFollowButton(*button, invited, invited ? "TKN_SENT_BTN_TIP" : "TKN_INVITE_FRIENDS");
}

void ZROutFriendCell::doWithFollow() {
  if (didInvite_) return;
  isphoneTag() ? composeMessage() : inviteHim();
}

void ZROutFriendCell::composeMessage() {
  const bool canText = !reply::text(cellData, "phone").isEmpty() && kit::outside::canSendText();
  if (!canText && !reply::text(cellData, "email").isEmpty())
    return invite::openContact(cellData, kit::guard(this, [this] { show(true); }));
  if (!canText) return screens::showToast(localized("TKN_NO_TEXT_MESSAGES"));
  kit::outside::composeText({reply::text(cellData, "phone")}, invite::textMessage(),
                            kit::guard(this, [this](kit::outside::Sent sent) {
                              if (sent != kit::outside::Sent::Failed) show(sent == kit::outside::Sent::Yes);
                            }));
}

/// It says at once that the invitation was sent, and takes that back if it wasn't.
void ZROutFriendCell::inviteHim() {
  show(true);
  const auto ask = [user = QString(session().userID()), service = ntype_, person = cellData] {
    const auto text = [&](const char* key) { return reply::text(person, key); };
    return ZRJsonCenter::vl_invite_to_vellic(user, service, text("nick"), text("pid"), text("account"));
  };
  screens::work(*this, ask, [this](const Reply& reply) {
    if (reply.ok()) return;
    show(false);
    screens::tellFailure(reply);
  });
}

void ZROutFriendCell::gotoME() const { screens::openWebPage(reply::text(cellData, "third_link")); }
