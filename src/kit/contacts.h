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
};

/// The address book: a folder of vCards (.vcf), `contacts` in the documents folder unless another is set.
void setContactsFolder(const QString&);
void allowContacts(bool);  // what the user answers when a program wants to read them

/// Everyone, in the order of their names; absent: the user said no. Any thread.
std::optional<QList<Contact>> contacts();
QList<Contact> readVCards(const QByteArray&);

}  // namespace kit
