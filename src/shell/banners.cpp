#include "core/account.h"
#include "core/preference_manager.h"
#include "kit/outside.h"
#include "protocol/account.h"
#include "protocol/square.h"
#include "screens/open.h"
#include "shell/open.h"

namespace shell {

void adsGo2AppOrWeb(const QString& url, const QString& open_banner_type, bool isComeInTopic) {
  switch (open_banner_type.toInt()) {
    case 0:
    case 3:
      return screens::openPage(url);
    case 1:
    case 4:
      kit::outside::open(url);
      return;
    case 2:
    case 5:
      if (url.contains("quarvovellic:") && preferences().getAutoLogin()) thirdAppLanch(url, isComeInTopic);
  }
}

void clikeAdvNum(const QString& advertisementId) {
  kit::work([advertisementId] { ZRJsonCenter::vl_addADVClikeNum(advertisementId); });
}

void shareAsynchronismLink(const QString& service, const QString& from) {
  constexpr double timeToUnlink = 60;
  kit::after(timeToUnlink, [=, since = account::generation()] {
    const QJsonObject about{{"type", service}, {"from", from}};
    if (account::isCurrent(since)) kit::work([about] { ZRJsonCenter::vl_shareLinkOrLogin(about); });
  });
}

}  // namespace shell
