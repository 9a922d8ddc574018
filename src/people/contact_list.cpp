#include "people/contact_list.h"

#include <QJsonObject>

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/contacts.h"

namespace people {
namespace {

/// What can't be right is better than nothing: the user may know what it means.
QString orLast(const QString& right, const QStringList& all) {
  return !right.isNull() ? right : all.isEmpty() ? "" : all.last();
}

}  // namespace

QJsonArray getContacts() {
  QJsonArray all;
  for (const kit::Contact& contact : kit::contacts().value_or(QList<kit::Contact>()))
    if (!contact.phones.isEmpty() || !contact.emails.isEmpty())
      all.append(QJsonObject{{"username", contact.name},
                             {"phone", orLast(ZRUtilities::phoneAmong(contact.phones), contact.phones)},
                             {"email", orLast(ZRUtilities::emailAmong(contact.emails), contact.emails)},
                             {"invited", "0"}});
  return all;
}

QString titleOf(const QJsonValue& contact) {
  for (const char* key : {"username", "phone"})
    if (const QString known = reply::text(contact, key); !known.isEmpty()) return known;
  return reply::text(contact, "email");
}

}  // namespace people
