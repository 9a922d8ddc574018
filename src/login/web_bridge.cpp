#include "login/web_bridge.h"

#include <QUrlQuery>

#include "kit/text_table.h"
#include "kit/web_view.h"
#include "login/services.h"
#include "protocol/properties.h"
#include "screens/open.h"
#include "screens/zr_controller.h"

namespace login {

void showWebPage(ZRController& screen, const QString& service, const QUrl& url,
                 std::function<bool(const QUrl&)> mayLoad) {
  auto web = screen.view()->add<kit::WebView>(screen.belowBar());
  web->may_load = std::move(mayLoad);
  web->on_finish = [&screen] { screen.removeHUD(); };
  web->on_fail = [&screen, service](const QString&) {
    screen.removeHUD();
    screens::showToast(nameOf(service) + kit::localized("TKN_CANT_FACEBOOK_NEW"));
  };
  screen.addHUDWithoutBlock();
  web->load(url);
}

std::optional<WebEnd> webEnd(const QUrl& url) {
  const QUrl host(Properties::getThirdSnsUrl());
  if (url.scheme() != host.scheme() || url.host() != host.host() || url.port() != host.port()) return {};
  if (!url.adjusted(QUrl::NormalizePathSegments).path().startsWith("/vellic/webview/")) return {};

  const QUrlQuery query(url.query(QUrl::FullyEncoded));
  const auto value = [&](const QString& key) { return query.queryItemValue(key, QUrl::FullyEncoded); };
  const WebEnd end{value("username"), value("password"), value("flag") == "1"};
  return end.isLinked || end.hasAccount() ? std::optional(end) : std::nullopt;
}

}  // namespace login
