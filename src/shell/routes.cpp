#include "shell/routes.h"

#include <QStringList>
#include <QUrl>
#include <algorithm>

#include "core/account.h"
#include "core/app_state.h"
#include "core/log.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/tasks.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "photo/open.h"
#include "profile/open.h"
#include "shell/open.h"
#include "shell/struct_view_controller.h"
#include "square/open.h"

namespace shell {
namespace {

const QString scheme = "quarvovellic:";
constexpr double launchTakes = 4;  // seconds

struct Link {
  QString url, value;  // all of it, and what follows the prefix

  QStringList parts() const {
    QStringList all = value.split('/');
    for (QString& part : all) part = QUrl::fromPercentEncoding(part.toUtf8());
    return all;
  }
};

template <class Open>
Way toId(const Link& link, Open open) {
  if (link.value.isEmpty()) return {};
  return [open, id = link.value] { open(id); };
}

Way toCamera(const Link& link) {
  return [start = cameraChoice(link.parts())] {
    for (const char* left : {"uploadInfo", "charNum"}) preferences().removeStringWithKey(left);
    camera::openCamera(start);
  };
}

Way toTopic(const Link& link) {
  return [url = link.url] {
    go2EventHomeViewController();
    feed::go2TopicWithClickUrl(url);
  };
}

Way toWall(const Link& link) {
  const QStringList parts = link.parts();
  if (parts.size() < 2 || parts[0].isEmpty()) return {};
  return [parts] { square::openWall(parts[0], parts[1], parts.value(2, "")); };
}

Way toFriends(const Link& link) {
  const QString service = link.parts().value(0);
  QString name;
  for (const auto& [key, title] : {std::pair("sina", "TKN_LOGIN_SINA"),
                                   {"qq", "TKN_LOGIN_QQ"},
                                   {"kaixin", "TKN_LOGIN_KAIXIN"},
                                   {"renren", "TKN_LOGIN_RENREN"}})
    if (service.startsWith(key)) name = kit::localized(title);
  return [service, name] { people::openFriendsOnService(service, name); };
}

struct Route {
  enum Needs { Nothing, AValue, ToComeFromElsewhere };  // than the topic page
  const char* prefix;
  Needs needs;
  Way (*read)(const Link&);
};

/// Most banners lead to walls: those of the topic page open them, all others open the topic page.
constexpr Route routes[] = {
    {"place/detail/", Route::AValue,
     [](const Link& link) { return toId(link, [](const QString& id) { photo::openPost(id); }); }},
    {"user/goodlist/", Route::AValue, [](const Link& link) { return toId(link, profile::openLikedPhotos); }},
    {"user/detail/", Route::AValue,
     [](const Link& link) { return toId(link, [](const QString& id) { profile::openHomePage(id); }); }},
    {"camera/open", Route::Nothing, toCamera},
    {"wall", Route::ToComeFromElsewhere, toTopic},
    {"wall/user/nearuser", Route::Nothing, [](const Link&) { return Way([] { square::openNearPeople(); }); }},
    {"wall/place/nearplace", Route::Nothing, [](const Link&) { return Way([] { square::openNearPictures(); }); }},
    {"wall/user/hotuser", Route::Nothing, [](const Link&) { return Way([] { square::openPeople("hotuser"); }); }},
    {"wall/user/star", Route::Nothing, [](const Link&) { return Way([] { square::openPeople("star"); }); }},
    {"wall/place/", Route::AValue, toWall},
    {"cameranew/open/", Route::AValue, toCamera},
    {"friend/", Route::AValue, toFriends},
    {"camerasina", Route::Nothing, toCamera},
};

/// Where the latest link leads, until the main screens are there.
Way& pending() {
  static account::OfUser<Way> way;
  return way.value;
}

}  // namespace

Way readRoute(const QString& url, bool comeInTopic) {
  for (const Route& route : routes) {
    const QString prefix = scheme + "//" + route.prefix;
    const qsizetype at = url.indexOf(prefix);
    const QString rest = at < 0 ? QString() : url.mid(at + prefix.size());
    if (at < 0 || (route.needs == Route::AValue && rest.isEmpty())) continue;
    if (route.needs == Route::ToComeFromElsewhere && comeInTopic) continue;
    return route.read({url, rest.trimmed()});
  }
  return {};
}

/// "tags/NAME", "effect/ID", or both at once as "new/ID/NAME".
camera::Start cameraChoice(const QStringList& parts) {
  if (parts.size() == 3) return {.tag = parts[2], .effect = parts[1]};
  if (parts.size() == 2 && parts[0] == "tags") return {.tag = parts[1]};
  if (parts.size() == 2 && parts[0] == "effect") return {.effect = parts[1]};
  return {};
}

QString cameraLink(const QString& tag) {
  return scheme + "//cameranew/open/tags/" + QString::fromLatin1(QUrl::toPercentEncoding(tag));
}

/// What the client was started with waits for the main screens, which ask for it once they are there.
void wxGo2EventDetail() {
  if (appState().bolInCamera || !preferences().getAutoLogin() || !structViewController()) return;
  if (const Way open = std::exchange(pending(), nullptr)) open();
}

void thirdAppLanch(const QString& url, bool comeInTopic) {
  Way way = readRoute(url, comeInTopic);
  if (!way) return;
  pending() = std::move(way);
  wxGo2EventDetail();
}

void pushAppLanch(const QString& route) {
  thirdAppLanch(route.startsWith(scheme) ? route : scheme + "//" + route);
}

void pushAppLanchBack(const QString& route) {
  kit::after(launchTakes, [route, since = account::generation()] {
    if (account::isCurrent(since)) pushAppLanch(route);
  });
}

void openURL(const QString& url) {
  if (!url.startsWith(scheme) || !preferences().getAutoLogin()) return;
  core::log("opened by a link");
  const bool isReady = !session().thumbnailUrl().isNull();
  isReady ? thirdAppLanch(url) : pushAppLanchBack(url);
}

}  // namespace shell
