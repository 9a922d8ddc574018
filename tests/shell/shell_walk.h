#pragma once

#include "core/app_state.h"
#include "core/cached_lists.h"
#include "kit/files.h"
#include "shell/open.h"
#include "shell/struct_view_controller.h"
#include "tests/login/login_walk.h"

/// "lin" has logged in by the form, and the main screens are open.
struct ShellWalk : LoginWalk {
  ShellWalk() {
    lists::remove(lists::accounts);
    logIn("lin");
    walk->reaches(mainScreens);
  }

  static QStringList storedAccounts() {
    QStringList all;
    for (const QVariant& account : lists::read(lists::accounts).toList())
      all << account.toMap()["account"].toString();
    return all;
  }
};
