#pragma once

/// Finding and inviting friends.
namespace invite {

void openAddFriends();

}  // namespace invite
