#include "shell/routes.h"

#include <QStringList>
#include <QUrl>
#include <algorithm>

#include "camera/open.h"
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

// Reading

struct Link {
  QString url, value;  // all of it, and what follows the prefix
  QString word;        // what the route stands for
  ZRAppState& pending;

  QStringList parts() const {
    QStringList all = value.split('/');
    for (QString& part : all) part = QUrl::fromPercentEncoding(part.toUtf8());
    return all;
  }
};

template <QString ZRAppState::*field>
bool keepId(const Link& link) {
  link.pending.*field = link.value.isEmpty() ? QString() : link.value;
  return !link.value.isEmpty();
}

template <QString ZRAppState::*field>
bool keepWord(const Link& link) {
  link.pending.*field = link.word;
  return true;
}

bool askForCamera(const Link& link) { return link.pending.isCameraOpen = true; }

bool readTopic(const Link& link) {
  link.pending.currentClickUrl = link.url;
  return link.pending.isGo2Topic = true;
}

bool readWall(const Link& link) {
  const QStringList parts = link.parts();
  const bool isWhole = parts.size() > 1;
  link.pending.wallType = isWhole ? parts[0] : QString();
  link.pending.wallValue = isWhole ? parts[1] : QString();
  link.pending.wallTitle = isWhole ? parts.value(2, "") : QString();
  return !link.pending.wallType.isEmpty();
}

/// "tags/NAME", "effect/ID", or both at once as "new/ID/NAME".
bool readCameraChoice(const Link& link) {
  const QStringList parts = link.parts();
  if (parts.size() == 3) {
    link.pending.cameraEffectName = parts[1];
    link.pending.cameraTagName = parts[2];
  } else if (parts.size() == 2 && parts[0] == "tags") {
    link.pending.cameraTagName = parts[1];
  } else if (parts.size() == 2 && parts[0] == "effect") {
    link.pending.cameraEffectName = parts[1];
  }
  return askForCamera(link);
}

bool goFriendList(const Link& link) {
  const QString service = link.parts().value(0);
  QString name;
  for (const auto& [key, title] : {std::pair("sina", "TKN_LOGIN_SINA"),
                                   {"qq", "TKN_LOGIN_QQ"},
                                   {"kaixin", "TKN_LOGIN_KAIXIN"},
                                   {"renren", "TKN_LOGIN_RENREN"}})
    if (service.startsWith(key)) name = kit::localized(title);
  people::openFriendsOnService(service, name);
  return false;
}

struct Route {
  enum Needs { Nothing, AValue, ToComeFromElsewhere };  // than the topic page
  const char* prefix;
  Needs needs;
  bool (*read)(const Link&);
  const char* word = "";
};

/// Most banners lead to walls: those of the topic page open them, all others open the topic page.
constexpr Route routes[] = {
    {"place/detail/", Route::AValue, keepId<&ZRAppState::place_event_id>},
    {"user/goodlist/", Route::AValue, keepId<&ZRAppState::goodlist_userId>},
    {"user/detail/", Route::AValue, keepId<&ZRAppState::detailUserId>},
    {"camera/open", Route::Nothing, askForCamera},
    {"wall", Route::ToComeFromElsewhere, readTopic},
    {"wall/user/nearuser", Route::Nothing, keepWord<&ZRAppState::nearuser>, "nearbyuser"},
    {"wall/place/nearplace", Route::Nothing, keepWord<&ZRAppState::nearplace>, "nearbyplace"},
    {"wall/user/hotuser", Route::Nothing, keepWord<&ZRAppState::hotuser>, "hotuser"},
    {"wall/user/star", Route::Nothing, keepWord<&ZRAppState::userstar>, "star"},
    {"wall/place/", Route::AValue, readWall},
    {"cameranew/open/", Route::AValue, readCameraChoice},
    {"friend/", Route::AValue, goFriendList},
    {"camerasina", Route::Nothing, askForCamera},
};

// Opening

QString take(QString& pending) { return std::exchange(pending, QString()); }

void openNear(ZRAppState& pending) {
  if (!take(pending.nearuser).isEmpty()) return square::openNearPeople();
  pending.nearplace = QString();
  square::openNearPictures();
}

void openPeople(ZRAppState& pending) {
  if (!take(pending.userstar).isEmpty()) return square::openPeople("star");
  pending.hotuser = QString();
  square::openPeople("hotuser");
}

void openWall(ZRAppState& pending) {
  square::openWall(take(pending.wallType), take(pending.wallValue), take(pending.wallTitle));
}

void openCamera(ZRAppState& pending) {
  pending.isCameraOpen = false;
  for (const char* left : {"uploadInfo", "charNum"}) preferences().removeStringWithKey(left);
  camera::openCamera({.tag = take(pending.cameraTagName), .effect = take(pending.cameraEffectName)});
}

void openTopic(ZRAppState& pending) {
  pending.isGo2Topic = false;
  go2EventHomeViewController();
  feed::go2TopicWithClickUrl(take(pending.currentClickUrl));
}

struct Target {
  bool (*isPending)(const ZRAppState&);
  void (*open)(ZRAppState&);
};

constexpr Target targets[] = {
    {[](const ZRAppState& now) { return !now.place_event_id.isEmpty(); },
     [](ZRAppState& now) { photo::openPost(take(now.place_event_id)); }},
    {[](const ZRAppState& now) { return !now.goodlist_userId.isEmpty(); },
     [](ZRAppState& now) { profile::openLikedPhotos(take(now.goodlist_userId)); }},
    {[](const ZRAppState& now) { return !now.detailUserId.isEmpty(); },
     [](ZRAppState& now) { profile::openHomePage(take(now.detailUserId)); }},
    {[](const ZRAppState& now) { return now.isCameraOpen; }, openCamera},
    {[](const ZRAppState& now) { return !now.nearuser.isEmpty() || !now.nearplace.isEmpty(); }, openNear},
    {[](const ZRAppState& now) { return !now.userstar.isEmpty() || !now.hotuser.isEmpty(); }, openPeople},
    {[](const ZRAppState& now) { return !now.wallType.isEmpty(); }, openWall},
    {[](const ZRAppState& now) { return now.isGo2Topic; }, openTopic},
};

}  // namespace

bool readRoute(const QString& url, bool comeInTopic, ZRAppState& pending) {
  for (const Route& route : routes) {
    const QString prefix = scheme + "//" + route.prefix;
    const qsizetype at = url.indexOf(prefix);
    const QString rest = at < 0 ? QString() : url.mid(at + prefix.size());
    if (at < 0 || (route.needs == Route::AValue && rest.isEmpty())) continue;
    if (route.needs == Route::ToComeFromElsewhere && comeInTopic) continue;
    return route.read({url, rest.trimmed(), route.word, pending});
  }
  return false;
}

/// What the client was started with waits for the main screens, which ask for it once they are there.
void wxGo2EventDetail() {
  ZRAppState& pending = appState();
  if (pending.bolInCamera || !preferences().getAutoLogin() || !structViewController()) return;
  for (const Target& target : targets)
    if (target.isPending(pending)) return target.open(pending);
}

void forgetRoute() {
  ZRAppState& pending = appState();
  for (QString* field :
       {&pending.place_event_id, &pending.goodlist_userId, &pending.detailUserId, &pending.nearuser,
        &pending.nearplace, &pending.hotuser, &pending.userstar, &pending.wallType, &pending.wallValue,
        &pending.wallTitle, &pending.currentClickUrl, &pending.cameraTagName, &pending.cameraEffectName})
    *field = QString();
  pending.isCameraOpen = pending.isGo2Topic = false;
}

void thirdAppLanch(const QString& url, bool comeInTopic) {
  if (readRoute(url, comeInTopic, appState())) wxGo2EventDetail();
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
