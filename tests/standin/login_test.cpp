#include <gmock/gmock.h>

#include "tests/support/standin.h"

TEST(Standin, LogsInWithTheRightPasswordOnly) {
  support::Standin server;
  EXPECT_EQ(server.ask("security_login", {{"username", "lin"}, {"password", "wrong12"}})["rsp"], "0");
  EXPECT_FALSE(server.login().isEmpty());
  // As the client sends it: enciphered.
  const QJsonObject sent{{"username", "lin"}, {"password", "VlpxtE9DO/0="}, {"encrypt", "1"}};
  EXPECT_EQ(server.ask("security_login", sent)["rsp"], "1");
}
