#pragma once

#include <QJsonArray>

namespace people {

/// Everybody in the address book who can be invited, each as {"username", "phone", "email", "invited": "0"}. It
/// waits until the user has allowed that: call it on a worker.
QJsonArray getContacts();

/// How a list names one of them: those without a name by number or address.
QString titleOf(const QJsonValue& contact);

}  // namespace people
