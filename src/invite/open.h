#pragma once

#include <QJsonObject>
#include <functional>
#include <memory>

class GDataObjectV2;
namespace kit {
class View;
}
namespace records {
class ListRow;
}

/// Finding and inviting friends.
namespace invite {

void openAddFriends();  // the ways to find people to follow
void openInvitePage();  // friends in other places, and the ways to invite them

/// A page that invites one person of the address book: {"username", "phone", "email"}. `invited`: it was sent.
void openContact(const QJsonObject& contact, std::function<void()> invited);

/// Several people of the address book at once, by text message or by e-mail.
void openContactPicker(bool byEmail);

/// In place of contacts: why there are none, and the way to the folder where they are looked for.
std::shared_ptr<kit::View> makeNoContacts(const char* why, double top);

QString textMessage();  // what invites somebody, in the user's name

/// The one row of a list of people in the right drawer that has nobody to show.
std::shared_ptr<GDataObjectV2> makeNoFriendsRow(bool ofFollows);

/// The card that proposes people to follow, as a row between posts; null: there is nobody to propose.
std::shared_ptr<records::ListRow> recommendedUsers();
void loadRecommendedUsers(std::function<void()> changed = {});  // once for each login; `changed`: it came, or went

}  // namespace invite
