#include "login/web_bridge.h"

#include <QUrlQuery>

#include "protocol/properties.h"

namespace login {

std::optional<WebEnd> webEnd(const QUrl& url) {
  const QUrl host(Properties::getThirdSnsUrl());
  if (url.scheme() != host.scheme() || url.host() != host.host() || url.port() != host.port()) return {};
  if (!url.adjusted(QUrl::NormalizePathSegments).path().startsWith("/vellic/webview/")) return {};

  const QUrlQuery query(url.query(QUrl::FullyEncoded));
  const auto value = [&](const QString& key) { return query.queryItemValue(key, QUrl::FullyEncoded); };
  const WebEnd end{value("username"), value("password"), value("flag") == "1"};
  if (end.account.isEmpty() || end.password.isEmpty()) return {};
  return end;
}

}  // namespace login
