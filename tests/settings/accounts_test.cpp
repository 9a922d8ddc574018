#include "tests/settings/settings_walk.h"

namespace {

struct StoredAccounts : SettingsWalk {
  StoredAccounts() {
    open("Your accounts");
    add("mei");
  }
  void add(const QString& who) {
    walk->tap("Add account");
    walk->reaches("ZRLoginController");
    walk->tap("Quarvo account");
    walk->type("Account", who);
    walk->type("Password", "quarvo1");
    walk->tap("Log in");
    walk->reaches(mainScreens);
    openAccounts();
  }
  void openAccounts() {
    openMenu();
    open("Your accounts");
    walk->reaches("ZRManageAccountController");
  }
  /// By dragging its row open.
  void remove(const QString& name) {
    walk->sees(name);
    const QPointF row(200, rowOf(name));
    walk->drag(row, row - QPointF(120, 0));
    walk->tap("Delete");
  }
  double rowOf(const QString& name) {
    const auto find = [&](const auto& self, kit::View& view) -> kit::View* {
      if (auto* label = dynamic_cast<kit::Label*>(&view); label && label->text() == name) return label;
      for (const auto& below : view.subviews())
        if (kit::View* found = self(self, *below)) return found;
      return nullptr;
    };
    kit::View* label = find(find, *walk->window().topScreen()->view());
    return label ? label->convertTo(nullptr, label->bounds().center()).y() : 0;
  }
  const QString lin = idOf("lin"), mei = idOf("mei");
  const QString linsName = "Lin_Xiaoman", meisName = "PlumWine";
};

}  // namespace

TEST_F(StoredAccounts, ChangeWithASessionOfTheirOwn) {
  expectUser(mei);
  const QString before = session().sessionID();
  walk->tap(linsName);
  walk->reaches(mainScreens);
  expectUser(lin);
  EXPECT_NE(session().sessionID(), before);
  server.forget();
  openAccounts();
  walk->tap(linsName);  // already in use
  walk->reaches(mainScreens);
  EXPECT_TRUE(server.received("security_login").isEmpty());
}

TEST_F(StoredAccounts, StayAsTheyAreWhenAChangeFails) {
  server.fault({{"command", "security_login"}, {"do", "refuse"}, {"msg", "Not now"}, {"times", 1}});
  walk->tap(linsName);
  walk->sees("Not now");
  walk->pass(3);
  server.fault({{"command", "security_login"}, {"do", "drop"}, {"times", 1}});
  remove(meisName);  // in use, and there is no way to the other one
  walk->sees("Something went wrong");
  expectUser(mei);
  EXPECT_EQ(storedAccounts(), (QStringList{"lin", "mei"}));
  walk->pass(3);
  remove(meisName);
  walk->reaches(mainScreens);
  expectUser(lin);
  EXPECT_EQ(storedAccounts(), QStringList{"lin"});
  openAccounts();
  remove(linsName);
  walk->reaches(launchScreen);
  EXPECT_EQ(storedAccounts(), QStringList());
}

TEST_F(StoredAccounts, AreRemovedOneByOne) {
  walk->tap("Edit");
  walk->tap("Done");
  remove(linsName);
  EXPECT_TRUE(walk->until([&] { return storedAccounts() == QStringList{"mei"}; }));
  walk->pass(1);
  EXPECT_FALSE(walk->shows(linsName));
  expectUser(mei);
}
