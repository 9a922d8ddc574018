#include "shell/connect.h"

#include <gtest/gtest.h>

namespace {

/// Tests of what a user does run in the whole client; those of the rooms below link no more than these.
struct Client : testing::Environment {
  void SetUp() override { shell::connectRooms(); }
};

}  // namespace

[[maybe_unused]] static auto* const client = testing::AddGlobalTestEnvironment(new Client);
