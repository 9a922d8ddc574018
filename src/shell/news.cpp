#include "shell/news.h"

#include "core/account.h"
#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "effects/open.h"
#include "feed/open.h"
#include "kit/tasks.h"
#include "protocol/account.h"
#include "protocol/messages.h"
#include "shell/advertisement_datas.h"
#include "shell/launch_ad.h"
#include "shell/left_view_controller.h"
#include "shell/struct_view_controller.h"

namespace shell {
namespace {

constexpr double startsInPeace = 2;  // seconds that whatever caused the poll has for itself
constexpr qint64 adsStayFresh = 300;

void refreshAds() {
  const QDateTime now = QDateTime::currentDateTime();
  if (appState().lastGetAD.secsTo(now) <= adsStayFresh) return;
  appState().lastGetAD = now;
  AdvertisementDatas::sharedAdvertisementData().loadData();
}

void updateLeftMessageNum() {
  const auto main = structViewController();
  if (!main) return;
  main->leftViewController->updateMessageNum();
  main->setRightBtnNum(appState().fans7Num);
  main->addPopView(appState().fansDicApp);
}

void applyCounts(const QJsonObject& news) {
  ZRAppState& now = appState();
  if (std::exchange(now.bolNotDoMessageCount, false)) return;
  now.good7Num = reply::text(news, "unread_good");
  now.at7Num = reply::text(news, "unread_at");
  now.comment7Num = reply::text(news, "unread_comment");
  now.notify7Num = reply::text(news, "unread_notice");
  now.visitor = reply::text(news, "new_visitors_num");
  now.fans7Num = reply::text(news, "new_fans_count");
  now.fansDicApp = reply::object(news, "new_fan").toVariantMap();
  updateLeftMessageNum();
}

void applyTips(const QJsonObject& news) {
  if (reply::has(news, "filter_expired")) preferences().setCampaignEffect(news["filter_expired"].toVariant());
  if (const QString tip = reply::text(news, "tips_addplace"); !tip.isNull())
    preferences().setUPloadImageViewTips(tip);
  if (const QString tip = reply::text(news, "tips_forward"); !tip.isNull())
    preferences().setForwardImageViewTips(tip);
}

void applyTags(const QJsonObject& news) {
  const QString version = reply::text(news, "tags_version");
  const QJsonArray kinds = reply::list(news, "tags");
  if (version.isNull() || kinds.isEmpty() || version == preferences().getTagVesion()) return;
  preferences().setTagVesion(version);
  for (const QJsonValue kind : kinds) {
    const QString type = reply::text(kind, "tag_type"), order = reply::text(kind, "order");
    const QJsonArray tags = reply::list(kind, "tag_list");
    if (type == "user_tag_list") preferences().setCustomTagOrder(order);
    if (type == "system_tag_list") {
      preferences().setSystemTagOrder(order);
      QVariantMap texts = lists::read(lists::quickInput).toMap();
      texts["tag_list"] = tags.toVariantList();
      lists::write(lists::quickInput, texts);
    }
    if (type == "activity_tag_list") {
      preferences().setActiveTagOrder(order);
      lists::write(lists::activityTags, tags);
    }
  }
}

/// Whether the server has another version than the one known here; the first one known is "1".
bool isNewer(const QString& version, const char* key) {
  if (version.isNull()) return false;
  if (preferences().getStringWithKey(key).isNull()) preferences().setStringWithKey("1", key);
  return version != preferences().getStringWithKey(key);
}

void applyVersions(const QJsonObject& news) {
  if (isNewer(reply::text(news, "new_flash_adv_version"), "showadversion")) getShowAD();
  const QString filters = reply::text(news, "new_filter");
  if (!appState().bolInCamera && isNewer(filters, "filterversion8")) effects::freshFilter(filters);
}

void applyVoiceLimits(const QJsonObject& news) {
  bool changed = false;
  const auto take = [&](const char* key, int& limit) {
    const int seconds = reply::integer(news, key);
    if (seconds < 1 || seconds == limit) return;
    limit = seconds;
    changed = true;
  };
  ZRAppState& now = appState();
  take("photo_audio_length", now.photoAudioLength);
  take("comment_audio_length", now.commentAudioLength);
  if (!changed) return;
  lists::write(lists::voiceLimits, QVariantMap{{"photo_audio_length", QString::number(now.photoAudioLength)},
                                               {"comment_audio_length", QString::number(now.commentAudioLength)}});
}

void refreshServices() {
  account::work(ZRJsonCenter::vl_linkedComponyList, [](const Reply& reply) {
    if (reply.ok()) lists::keepServices(reply::list(reply.data(), "data"));
  });
}

}  // namespace

void applyNews(const QJsonObject& news) {
  if (reply::flag(news, "is_new_event")) feed::showNewEventIcon();
  applyTips(news);
  applyTags(news);
  applyVersions(news);
  applyCounts(news);
  applyVoiceLimits(news);
  if (reply::flag(news, "is_connection_changed") && lists::read(lists::services).isValid()) refreshServices();
}

void rungetNewMessage(std::function<void()> then) {
  static int asked = 0, applied = 0;  // polls may overlap; an older answer that comes late says nothing new
  kit::after(startsInPeace, [then = std::move(then), since = account::generation()] {
    refreshAds();
    const int turn = ++asked;
    kit::work([newest = feed::eventid()] { return ZRJsonCenter::vl_getMessageNewWithTime(newest); },
              [=](const Reply& reply) {
                const bool isMine = account::isCurrent(since);
                if (isMine) preferences().removeStringWithKey("UP_ACTION");
                if (isMine && reply.ok() && turn > applied) {
                  applied = turn;
                  applyNews(reply.data().toObject());
                }
                if (then) then();
              });
  });
}

}  // namespace shell
