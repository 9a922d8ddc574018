#include "login/stored_logins.h"

#include <QMap>
#include <mutex>

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/strings.h"

namespace login {
namespace {

constexpr auto done = "EncryptFlag", results = "EncipheredLogins";

QString enciphered(const QVariant& password) {
  return core::encipherPassword(password.toString()).value_or(QString());
}

QVariantMap encipheredLogins() {
  QVariantList accounts = lists::read(lists::accounts).toList();
  for (QVariant& each : accounts) {
    QVariantMap account = each.toMap();
    if (account.contains("password")) account["password"] = enciphered(account["password"]);
    each = account;
  }
  QVariantMap logins{{"accounts", accounts}};
  if (const QString password = preferences().getPassword(); !password.isNull())
    logins["password"] = enciphered(password);
  return logins;
}

/// All the results are kept before the first takes its place. Whenever the program ends, the next start goes on
/// with them, and enciphers nothing twice.
void encipherLogins() {
  ZRPreferenceManager& kept = preferences();
  const auto isDone = [&] { return !kept.getEncryptFlag().isNull(); };
  if (!isDone() && !kept.getValue(results).isValid()) kept.setStringWithKey(encipheredLogins(), results);
  const QVariantMap logins = kept.getValue(results).toMap();
  if (logins.isEmpty()) return;
  if (!isDone()) {
    kept.setPassword(logins["password"].toString());
    kept.setEncryptFlag(done);
  }
  const QVariantList accounts = logins["accounts"].toList();
  const bool isWritten = accounts.isEmpty() || lists::write(lists::accounts, accounts);
  if (isDone() && isWritten) kept.removeStringWithKey(results);
}

void renameService() {
  const QString before = preferences().getAccountType(), now = presentKey(before);
  if (now != before) preferences().setAccountType(now);
}

}  // namespace

QString presentKey(const QString& service) {
  static const QMap<QString, QString> names{{"qq", "qq2"}, {"sina", "sina2"}, {"kaixin", "kaixin2"}};
  return names.value(service, service);
}

void mendStoredLogins() {
  static std::mutex one;
  const std::lock_guard hold(one);
  renameService();
  encipherLogins();
}

}  // namespace login
