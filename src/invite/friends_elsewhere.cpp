#include "invite/friends_elsewhere.h"

#include <QJsonObject>

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "invite/open.h"
#include "invite/zr_upload_phone_view_controller.h"
#include "kit/contacts.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "screens/busy.h"
#include "screens/empty_state.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::localized;

namespace invite {
namespace {

void askForPhone(const QJsonArray& contacts, const std::function<void()>& changed) {
  if (contacts.isEmpty())
    return screens::showAlert(localized("TKN_ALERT_TIP"), nobodyInContacts("TKN_CONTACT_NULL"),
                              localized("TKN_OK"));
  screens::push(std::make_shared<ZRUploadPhoneViewController>(changed));
}

}  // namespace

bool areContactsMatched() { return preferences().getStringWithKey("uploadContact").toInt() != 0; }

QJsonArray getContacts() {
  QJsonArray records;
  for (const kit::Contact& contact : kit::contacts().value_or(QList<kit::Contact>())) {
    const QString phone = ZRUtilities::phoneAmong(contact.phones), email = ZRUtilities::emailAmong(contact.emails);
    if (phone.isEmpty() && email.isEmpty()) continue;
    const QString name = contact.name.isNull() ? "" : contact.name;
    records.append(QJsonObject{{"username", name}, {"phone", phone}, {"email", email}});
  }
  return records;
}

void openFriendsInContacts(ZRController& page, bool areMatched, std::function<void()> changed) {
  if (areMatched) return people::openFriendsInContacts(localized("TKN_COM_CONTACT"), std::move(changed));
  const auto match = [&page, changed] {
    screens::busy(page, getContacts, [changed](const QJsonArray& contacts) { askForPhone(contacts, changed); });
  };
  screens::ask(localized("TKN_CONTACT_AUTH"), kit::guard(&page, match),
               {.yes = "TKN_NEW_OK", .no = "TKN_NOT_ALLOW"});
}

void inviteByMessenger() {
  shell::sendReqInfo(invitation("TKN_INVITE_DESPRITON_WEIXIN", ""), localized("TKN_INVITE_TITLE"));
}

QString nobodyInContacts(const char* key) { return localized(key).replace("%@", kit::contactsPlace()); }

std::shared_ptr<kit::View> makeNoContacts(const char* why, double top) {
  constexpr double textHeight = 160;
  auto view = kit::make<kit::View>(QRectF(0, top, kit::screenWidth, textHeight + 41));
  view->addSubview(screens::makeEmptyState("general_nodata.png", nobodyInContacts(why), 0));
  screens::buildMainButton(*view, {60, textHeight, 200, 41}, "TKN_OPEN_FOLDER", [] { kit::openContactsPlace(); });
  return view;
}

QString textMessage() { return invitation("TKN_INVITE_DESPRITON", localized("TKN_DOWNLOAD_LINK")); }

QString invitation(const char* key, const QString& download) {
  const QStringList parts = localized(key).split("%@");
  return parts.value(0) + download + parts.value(1) + session().userName() + parts.value(2);
}

}  // namespace invite
