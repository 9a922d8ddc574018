#pragma once

#include <QJsonArray>
#include <QString>
#include <functional>

class ZRController;

/// Friends whom the user knows from the address book or a messaging service.
namespace invite {

bool areContactsMatched();  // the server knows them, and can say who is here

/// Those of the address book who are here. If the server doesn't know it, the user is asked whether it may be
/// sent, and for their own number. `changed`: the user is back, and may have had it sent or forgotten.
void openFriendsInContacts(ZRController& page, bool areMatched, std::function<void()> changed = {});

/// The text of that key, with the place where the address book is looked for.
QString nobodyInContacts(const char* key);

/// All who can be found by a number or an address: {"username", "phone", "email"}. Call it on a worker.
QJsonArray getContacts();

void inviteByMessenger();  // opens the service's own app

/// An invitation in the user's name; the text of that key has a place for each of the two.
QString invitation(const char* key, const QString& download);

}  // namespace invite
