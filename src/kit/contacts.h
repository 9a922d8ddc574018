#pragma once

#include <QList>
#include <QString>
#include <QStringList>
#include <functional>
#include <optional>

namespace kit {

struct Contact {
  QString name;  // whole, as it is written
  QStringList phones, emails;
  bool operator==(const Contact&) const = default;
};

/// The address book: what the desktop's programs keep, as vCards in `contactsPlace()` or in Evolution's own books,
/// unless another folder of vCards, or one file of them (.vcf), is set.
void setContactsFolder(const QString&);
QString contactsPlace();   // as people write it
bool openContactsPlace();  // in the file manager, to put a file of vCards there
void allowContacts(bool);  // what the user answers when a program wants to read them

/// Everyone, in the order of their names; absent: the user said no. Any thread.
std::optional<QList<Contact>> contacts();
QList<Contact> readVCards(const QByteArray&);

}  // namespace kit
