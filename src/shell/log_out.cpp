#include "core/account.h"
#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/dialogs.h"
#include "kit/push.h"
#include "kit/screen.h"
#include "kit/window.h"
#include "protocol/account.h"
#include "screens/open.h"
#include "shell/open.h"
#include "shell/routes.h"

namespace shell {

static void forgetStoredLogin() {
  ZRPreferenceManager& stored = preferences();
  stored.setAutoLogin(false);
  stored.setRememberMe(false);
  stored.setPassword("");
  for (const char* key : {"SessionId", "UserId", "SinaUserId", "SinaAccess_token", "SinaExpires_in",
                          "SinareFreshToken", "UP_ACTION"})
    stored.removeStringWithKey(key);
  lists::write(lists::accounts, QVariantList());
  kit::work([] { preferences().shred(); });
}

void logout() {
  const QString sid = session().sessionID();
  if (!session().userID().isEmpty()) preferences().setTop20Ated();
  addAccount(nullptr);
  account::changeAccount();
  forgetStoredLogin();
  session().accountArray = QVariantList();
  session().pushID = QString();
  appState().msType = 1;
  kit::push::setBadge(0);
  screens::navController()->popToRoot(false);
  kit::Dialog::dismissAll();  // it may come in the middle of a question, when the server has ended the session
  kit::Window::main()->overlay().removeAllSubviews();
  if (!sid.isEmpty()) kit::work([sid] { ZRJsonCenter::vl_deleteIphonetoken(sid); });
}

}  // namespace shell
