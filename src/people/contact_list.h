#pragma once

#include <QJsonArray>

namespace people {

/// Everybody in the address book who can be invited, each as {"username", "phone", "email", "invited": "0"}. It
/// waits until the user has allowed that: call it on a worker.
QJsonArray getContacts();

}  // namespace people
