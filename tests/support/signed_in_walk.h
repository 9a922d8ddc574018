#pragma once

#include <gmock/gmock.h>

#include "core/reply.h"
#include "core/session_info.h"
#include "tests/support/standin.h"
#include "tests/support/walk.h"

namespace support {

/// Somebody gets in without a form, as the login does it; everybody else who was signed in has gone. Answers the
/// id.
QString signIn(Standin&, const QString& who);

/// Somebody is signed in to a server of the test's own, and goes through the running client.
///
///   struct Profile : support::SignedInWalk {};
///   TEST_F(Profile, ShowsWhoItIs) {
///     open([] { profile::openHomePage("7"); });
///     walk->sees("Mei");
///   }
struct SignedInWalk : testing::Test {
  explicit SignedInWalk(const QString& who = "lin");
  ~SignedInWalk() override;

  QString signIn(const QString& who) { return support::signIn(server, who); }
  QList<QJsonObject> asked(const QString& command);  // with what data, each time so far
  void open(std::shared_ptr<kit::Screen> root, const QString& language = "en");
  void open(const std::function<void()>& go, const QString& language = "en");  // from an empty page

  /// In the window that is open, in place of all that was in it.
  template <class Screen>
  std::shared_ptr<Screen> show() {
    auto screen = std::make_shared<Screen>();
    walk->window().setRoot(std::make_shared<kit::Navigation>(screen));
    return screen;
  }

  Standin server;
  std::unique_ptr<Walk> walk;
};

}  // namespace support
