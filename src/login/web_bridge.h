#pragma once

#include <QUrl>
#include <optional>

namespace login {

/// The address at which a service's web page ends: it carries the account, and says whether that was linked.
/// Only the network's own pages for outside services count. Account and password stay as they are written there.
struct WebEnd {
  QString account, password;
  bool isLinked = false;
};
std::optional<WebEnd> webEnd(const QUrl&);

}  // namespace login
