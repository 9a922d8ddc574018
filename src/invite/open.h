#pragma once

#include <memory>

class GDataObjectV2;

/// Finding and inviting friends.
namespace invite {

void openAddFriends();

/// The one row of a list of people in the right drawer that has nobody to show.
std::shared_ptr<GDataObjectV2> makeNoFriendsRow(bool ofFollows);

void loadRecommendedUsers();  // for the card in the feed

}  // namespace invite
