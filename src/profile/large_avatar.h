#pragma once

#include "kit/forward.h"

class UserSummary;

/// The person's avatar over the whole page, until it is tapped.
void showLargeAvatar(kit::View& page, const UserSummary&);
