#pragma once

#include <functional>
#include <vector>

#include "tests/support/walk.h"

/// The client's main screens, and how one gets there.
using Step = std::function<void(support::Walk&)>;
using Steps = std::vector<Step>;
struct MainScreen {
  QString name;
  Steps steps;
};
extern const std::vector<MainScreen> strangersScreens;  // from the launch screen
extern const Steps enter;                               // between the two, as "lin"
extern const std::vector<MainScreen> membersScreens;    // from the feed
