#pragma once

#include <QUrl>
#include <functional>
#include <optional>

class ZRController;

namespace login {

/// Shows a service's web page below the top bar, and says so when it can't be had.
void showWebPage(ZRController&, const QString& service, const QUrl&, std::function<bool(const QUrl&)> mayLoad);

/// The address at which a service's web page ends: it carries the account to log in with, or says that one was
/// linked. Only the network's own pages for outside services count. Account and password stay as they are written
/// there.
struct WebEnd {
  QString account, password;
  bool isLinked = false;
  bool hasAccount() const { return !account.isEmpty() && !password.isEmpty(); }
};
std::optional<WebEnd> webEnd(const QUrl&);

}  // namespace login
