#include "people/contact_list.h"

#include <QJsonObject>

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/contacts.h"

namespace people {
namespace {

/// The first number that can be dialled, else the last one as it is written.
QString getPhoneNum(const QStringList& numbers) {
  for (QString number : numbers) {
    number.remove('-');
    if (ZRUtilities::phoneNumCheck(number) || ZRUtilities::chinaPhoneNumCheck(number)) return number;
  }
  return numbers.isEmpty() ? "" : numbers.last();
}

QString getEmail(const QStringList& addresses) {
  for (const QString& address : addresses)
    if (ZRUtilities::emailCheck(address)) return address;
  return addresses.isEmpty() ? "" : addresses.last();
}

}  // namespace

QJsonArray getContacts() {
  QJsonArray all;
  for (const kit::Contact& contact : kit::contacts().value_or(QList<kit::Contact>()))
    if (!contact.phones.isEmpty() || !contact.emails.isEmpty())
      all.append(QJsonObject{{"username", contact.name},
                             {"phone", getPhoneNum(contact.phones)},
                             {"email", getEmail(contact.emails)},
                             {"invited", "0"}});
  return all;
}

QString titleOf(const QJsonValue& contact) {
  for (const char* key : {"username", "phone"})
    if (const QString known = reply::text(contact, key); !known.isEmpty()) return known;
  return reply::text(contact, "email");
}

}  // namespace people
