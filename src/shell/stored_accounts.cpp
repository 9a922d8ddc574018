#include <algorithm>

#include "core/account.h"
#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/session_info.h"
#include "shell/main_screens.h"
#include "shell/news.h"
#include "shell/open.h"

namespace shell {
namespace {

std::weak_ptr<ZRRepeatAddAccountDelegate> delegateAddCount;

/// What the session lacks is left out; only a login without the microblog service says so.
QVariantMap accountOfSession() {
  const ZRSessionInfo& now = session();
  QVariantMap account;
  for (const auto& [key, value] : {std::pair("THUMBNAIL_URL", now.thumbnailUrl()),
                                   {"sessionID", now.sessionID()},
                                   {"userID", now.userID()},
                                   {"userName", now.userName()},
                                   {"password", now.password()},
                                   {"accountType", now.accountType()},
                                   {"account", now.account()},
                                   {"isQuarvoVIP", now.isQuarvoVIP()},
                                   {"deviceToken", now.deviceToken()}})
    if (!value.isNull()) account[key] = value;
  for (const auto& [key, value] : {std::pair("sinaaccess_token", now.sinaaccess_token()),
                                   {"sinaexpires_in", now.sinaexpires_in()},
                                   {"sinarefreshToken", now.sinarefreshToken()},
                                   {"sinaUserId", now.sinaUserId()}})
    account[key] = value.isNull() ? "" : value;
  return account;
}

/// Older clients kept logins of the microblog service that nothing can be done with.
bool isUseless(const QVariant& account) {
  const QVariantMap one = account.toMap();
  return one["accountType"] == "sina2" && one["sinaUserId"].toString().isEmpty();
}

/// Where an account is that agrees in all of these; -1: nowhere.
qsizetype find(const QVariantList& accounts, const QStringList& keys, const QVariantMap& account) {
  const auto agrees = [&](const QVariant& one) {
    return std::ranges::all_of(
        keys, [&](const QString& key) { return account.contains(key) && one.toMap().value(key) == account[key]; });
  };
  const auto at = std::find_if(accounts.begin(), accounts.end(), agrees);
  return at == accounts.end() ? -1 : at - accounts.begin();
}

bool isKnown(const QVariantList& accounts, const QVariantMap& account) {
  return find(accounts, {"userID"}, account) >= 0 || find(accounts, {"account", "accountType"}, account) >= 0;
}

void keep(const QVariantList& accounts) {
  lists::write(lists::accounts, accounts);
  session().accountArray = accounts;
}

QVariantList storedAccounts() {
  QVariantList accounts = lists::read(lists::accounts).toList();
  accounts.removeIf(isUseless);
  return accounts;
}

void replace(QVariantList accounts, const QVariantMap& account) {
  if (accounts.contains(account)) {
    session().accountArray = accounts;
    return;
  }
  if (const qsizetype old = find(accounts, {"userID"}, account); old >= 0) accounts.removeAt(old);
  accounts.append(account);
  keep(accounts);
}

}  // namespace

void addAccount(const std::shared_ptr<ZRRepeatAddAccountDelegate>& asker) {
  delegateAddCount = asker;
  appState().isAddAccount = asker != nullptr;
}

void saveAccountInfo() {
  if (session().userID().isEmpty()) return;
  replace(storedAccounts(), accountOfSession());
  rungetNewMessage();
}

bool saveAddedAccount() {
  const auto asker = std::exchange(delegateAddCount, {}).lock();
  appState().isAddAccount = false;
  if (!asker || session().userID().isEmpty()) return false;
  const QVariantList accounts = storedAccounts();
  const QVariantMap account = accountOfSession();
  replace(accounts, account);
  isKnown(accounts, account) ? asker->repeatAddAccount(account) : asker->addAccountSuccess(account);
  return true;
}

}  // namespace shell
