#include "signup/open.h"

#include "login/open.h"
#include "screens/open.h"

namespace signup {

void openSignUp() { screens::notBuiltYet(); }
void openRegister(const QString&) { screens::notBuiltYet(); }
void openFetchPassword(const QString&) { screens::notBuiltYet(); }
void finishProfile(const UnfinishedLogin&) { screens::notBuiltYet(); }
void chooseInterest(const QJsonObject&) { login::openFirstFollows(); }

}  // namespace signup
