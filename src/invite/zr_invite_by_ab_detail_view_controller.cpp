#include "invite/zr_invite_by_ab_detail_view_controller.h"

#include "invite/friends_elsewhere.h"
#include "invite/open.h"
#include "kit/outside.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/invitations.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;
using kit::outside::Sent;

ZRInviteByABDetailViewController::ZRInviteByABDetailViewController(const QJsonObject& contact,
                                                                   std::function<void()> invited)
    : username_(reply::text(contact, "username", "")),
      phone_(reply::text(contact, "phone", "")),
      email_(reply::text(contact, "email", "")),
      invited_(std::move(invited)) {}

void ZRInviteByABDetailViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_INVITE_ABCONTACT"));
  initLeftButton();
  screens::buildImage2(*view(), Picture::named("regist_input_back.png"), {10, 80, 300, 120});
  view()->add<kit::Label>(QRectF(20, 92, 280, 26), username_, kit::font(17, true));
  const auto addFact = [this](double y, const char* title, const QString& fact) {
    if (fact.isEmpty()) return;
    view()->add<kit::Label>(QRectF(20, y, 280, 22), localized(title) + fact, kit::font(14), kit::look::secondText);
  };
  addFact(email_.isEmpty() ? 146 : 126, "TKN_INVITE_MOBILE", phone_);
  addFact(phone_.isEmpty() ? 146 : 160, "TKN_INVITE_THEMAIL", email_);
  if (!phone_.isEmpty()) addButton(219, "TKN_INVITE_BYSMS", &ZRInviteByABDetailViewController::inviteBySMS);
  if (!email_.isEmpty())
    addButton(phone_.isEmpty() ? 219 : 270, "TKN_INVITE_BYEMAIL",
              &ZRInviteByABDetailViewController::inviteByEmail);
}

void ZRInviteByABDetailViewController::addButton(double y, const char* title,
                                                 void (ZRInviteByABDetailViewController::*tapped)()) {
  screens::buildMainButton(*view(), {10, y, 300, 44}, title, [this, tapped] { (this->*tapped)(); });
}

void ZRInviteByABDetailViewController::inviteBySMS() {
  if (!kit::outside::canSendText()) return screens::showToast(localized("TKN_NO_TEXT_MESSAGES"));
  kit::outside::composeText({phone_}, invite::textMessage(), [invited = invited_](Sent sent) {
    if (sent == Sent::Failed) screens::showToast(localized("TKN_NO_TEXT_MESSAGES"));
    if (sent == Sent::Yes && invited) invited();
  });
}

void ZRInviteByABDetailViewController::inviteByEmail() {
  const auto send = [to = email_] { return ZRJsonCenter::vl_invite_send_email_invite({to}, "email"); };
  screens::change(*this, send, [this](const Reply& reply) {
    if (!reply.ok()) return screens::tellFailure(reply);
    screens::showToast(localized("TKN_INVITE_SUCCESS_TIP"));
    if (invited_) invited_();
  });
}
