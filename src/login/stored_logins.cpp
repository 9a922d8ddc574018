#include "login/stored_logins.h"

#include <QMap>
#include <mutex>

#include "core/preference_manager.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/files.h"

namespace login {
namespace {

constexpr auto done = "EncryptFlag";

QString enciphered(const QVariant& password) {
  return core::encipherPassword(password.toString()).value_or(QString());
}

bool encipherAccounts() {
  const QString file = ZRUtilities::getPath("accountInfo.plist");
  QVariantList accounts = kit::readPropertyList(file).toList();
  for (QVariant& each : accounts) {
    QVariantMap account = each.toMap();
    if (account.contains("password")) account["password"] = enciphered(account["password"]);
    each = account;
  }
  return accounts.isEmpty() || kit::writePropertyList(file, accounts);
}

void renameService() {
  static const QMap<QString, QString> names{{"qq", "qq2"}, {"sina", "sina2"}, {"kaixin", "kaixin2"}};
  const QString now = names.value(preferences().getAccountType());
  if (!now.isNull()) preferences().setAccountType(now);
}

}  // namespace

void mendStoredLogins() {
  static std::mutex one;
  const std::lock_guard hold(one);
  renameService();
  if (!preferences().getEncryptFlag().isNull() || !encipherAccounts()) return;
  const QString password = preferences().getPassword();
  if (!password.isNull()) preferences().setPassword(enciphered(password));
  preferences().setEncryptFlag(done);  // last: without it, the next start tries again
}

}  // namespace login
