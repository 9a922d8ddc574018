#include "people/zr_new_ab_controller.h"

#include "core/preference_manager.h"
#include "invite/open.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/contact_list.h"
#include "screens/busy.h"
#include "screens/questions.h"

using kit::localized;

namespace {

/// Namesakes differ by phone or address.
bool isSame(const QJsonValue& a, const QJsonValue& b) {
  for (const char* key : {"username", "phone", "email"})
    if (reply::text(a, key) != reply::text(b, key)) return false;
  return true;
}

void markInvited(QJsonArray& contacts, const QJsonValue& invited) {
  for (qsizetype i = 0; i < contacts.size(); ++i)
    if (isSame(contacts[i], invited)) {
      QJsonObject contact = contacts[i].toObject();
      contact["invited"] = "1";
      contacts[i] = contact;
    }
}

}  // namespace

void ZRNewABController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_INVITE_CONTACTFRIENDS"));
  initLeftButton();
  screens::work(*this, people::getContacts, [this](const QJsonArray& contacts) { show(contacts); });
}

void ZRNewABController::show(const QJsonArray& contacts) {
  if (contacts.isEmpty()) return view()->addSubview(invite::makeNoContacts("TKN_CONTACT_NOUSER", barBottom + 60));
  contacts_ = contacts;
  for (const QJsonValue known : QJsonArray::fromVariantList(preferences().getContacts()))
    if (reply::flag(known, "invited")) markInvited(contacts_, known);
  mTableView_ = view()->add<kit::TableView>(belowBar());
  mTableView_->setBackground(QColor());
  mTableView_->rowHeight = 60;
  mTableView_->rows = [this](int) { return int(contacts_.size()); };
  mTableView_->may_select = [](kit::IndexPath) { return false; };
  mTableView_->cell = [this](kit::IndexPath at) { return makeRow(at.row); };
  mTableView_->reload();
  getRightBtnOnlyWithTitle(localized("TKN_SEVERAL"));
}

void ZRNewABController::rightClick() {
  screens::choose({}, {{localized("TKN_INVITE_BYSMS"), [] { invite::openContactPicker(false); }},
                       {localized("TKN_INVITE_BYEMAIL"), [] { invite::openContactPicker(true); }}});
}

std::shared_ptr<kit::TableCell> ZRNewABController::makeRow(int row) {
  const QJsonValue contact = contacts_[row];
  auto cell = kit::make<kit::TableCell>();
  cell->setBackground(QColor());
  cell->content().add<kit::Label>(QRectF(20, 15, 210, 30), people::titleOf(contact), kit::font(16));
  auto button = cell->content().add<kit::Button>(QRectF(240, 18, 64, 27), [this, row] { invite(row); });
  button->setBackgroundImage(kit::Picture::named("invite_btbg.png"));
  button->setTitle(localized(reply::flag(contact, "invited") ? "TKN_SENT_BTN_TIP" : "TKN_INVITE_FRIENDS"));
  button->setTitleColor(Qt::white);
  button->setFont(kit::font(14));
  return cell;
}

void ZRNewABController::invite(int row) {
  const QJsonObject contact = contacts_[row].toObject();
  invite::openContact(contact, kit::guard(this, [this, contact] { hasInviteSuc(contact); }));
}

void ZRNewABController::hasInviteSuc(const QJsonObject& contact) {
  markInvited(contacts_, contact);
  preferences().setContacts(contacts_.toVariantList());
  mTableView_->reload();
}
