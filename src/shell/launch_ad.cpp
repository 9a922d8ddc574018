#include "shell/launch_ad.h"

#include <QJsonDocument>

#include "core/account.h"
#include "core/app_state.h"
#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "effects/open.h"
#include "protocol/square.h"

namespace shell {
namespace {

constexpr double day = 86'400;

QJsonObject advertisementOf(const QJsonObject& record) { return reply::object(record["data"], "flashadvdata"); }

void downloadShowAD(const QJsonObject& advertisement) {
  ImageNetManager::sharedImageNetManager().reqZfile(reply::text(advertisement, "pic_down_url"), nullptr);
}

/// An empty date sets no limit. One that is missing counts as long ago.
bool isRunning(const QJsonObject& advertisement, double now) {
  const QString end = reply::text(advertisement, "enddate");
  const bool isEndless = !end.isNull() && end.isEmpty();
  return reply::number(advertisement, "startdate") <= now &&
         (isEndless || reply::number(advertisement, "enddate") >= now);
}

}  // namespace

void getShowAD() {
  const QString user = session().userID();
  if (user.isNull()) return;
  account::work([user] { return ZRJsonCenter::vl_v2_adv_getflashadv(user); },
                [](const Reply& reply) {
                  const QJsonObject advertisement = advertisementOf(reply.json);
                  if (!reply.ok() || advertisement.isEmpty()) return;
                  downloadShowAD(advertisement);
                  const QByteArray record = QJsonDocument(reply.json).toJson(QJsonDocument::Compact);
                  preferences().setStringWithKey(QString::fromUtf8(record), "showadjson");
                  preferences().setStringWithKey(reply::text(advertisement, "version"), "showadversion");
                });
}

QJsonObject dueShowAD() {
  const QString record = preferences().getStringWithKey("showadjson");
  const QJsonObject advertisement = advertisementOf(QJsonDocument::fromJson(record.toUtf8()).object());
  if (advertisement.isEmpty()) return {};
  if (!effects::isPackageStored(reply::text(advertisement, "pic_down_url"))) {
    downloadShowAD(advertisement);
    return {};
  }
  const double now = appState().lastLaunch.toMSecsSinceEpoch() / 1000.0;
  const QString last = preferences().getStringWithKey("SHOWADTIME");
  const bool isDue = isRunning(advertisement, now) && (last.isNull() || now >= last.toDouble() + day);
  if (isDue || last.isNull()) preferences().setStringWithKey(QString::number(now, 'f', 6), "SHOWADTIME");
  return isDue ? advertisement : QJsonObject();
}

}  // namespace shell
