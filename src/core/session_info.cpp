#include "core/session_info.h"

#include <QVariantMap>

#include "core/preference_manager.h"
#include "kit/tasks.h"
#include "kit/text_table.h"

ZRSessionInfo& ZRSessionInfo::sharedQuarvoSessionInfo() {
  static ZRSessionInfo session;
  return session;
}

ZRSessionInfo::ZRSessionInfo() { currentLanguage = kit::localized("TKN_SERVER_LANGUAGE_ID"); }

void ZRSessionInfo::forgetUser() {
  const bool isSomebody = !userID().isNull();
  for (Shared<QString>* text :
       {&userID, &sessionID, &userName, &account, &accountType, &password, &thumbnailUrl, &isQuarvoVIP, &bindSina,
        &follow_Vellic_Str, &sinaUserId, &sinaaccess_token, &sinaexpires_in, &sinarefreshToken})
    *text = QString();
  if (isSomebody) {  // steps that nobody took wait for whoever signs in first
    const std::scoped_lock hold(chainFile_, chainLock_);
    chain_.clear();
    chainLoaded_ = true;
    preferences().removeStringWithKey("UP_ACTION");
  }
  canInvitaSina = false;
  changedNickName = false;
  serverLocation = QGeoCoordinate();
  deviceToken = preferences().getDeviceToken();  // a login may have brought another
  upBGstatus = 0;
}

QGeoCoordinate ZRSessionInfo::getGPSLocation() const {
  const QGeoCoordinate fix = gpsLocation();
  return fix.isValid() ? fix : serverLocation();
}

QString ZRSessionInfo::getLat() const {
  const QGeoCoordinate place = getGPSLocation();
  return QString::number(place.isValid() ? place.latitude() : 0.0, 'f', 6);
}

QString ZRSessionInfo::getLon() const {
  const QGeoCoordinate place = getGPSLocation();
  return QString::number(place.isValid() ? place.longitude() : 0.0, 'f', 6);
}

void ZRSessionInfo::setPushInfo(const QVariantMap& payload) {
  if (payload.contains("type")) pushType = payload["type"].toInt();
  if (payload.contains("place_id")) pushID = payload["place_id"].toString();
}

void ZRSessionInfo::addAppearArray(const QString& screen) {
  static const QStringList silent = {"StructViewController",        "ZREventViewController",
                                     "MessageAtViewController",     "MessagePrivateViewController",
                                     "MessageNotifyViewController", "MessageCommentViewController",
                                     "MessageGoodViewController",   "SpaecialADListViewController"};
  if (screen.isNull() || silent.contains(screen)) return;
  const std::lock_guard hold(chainLock_);
  appeared_.append(screen);
}

void ZRSessionInfo::addDisArray(const QString& screen) {
  if (screen.isNull()) return;
  const QString next = [this] {
    const std::lock_guard hold(chainLock_);
    return appeared_.isEmpty() ? QString() : appeared_.last();
  }();
  if (!next.isNull()) addAction(screen, next);
  clearAppearArray();
}

void ZRSessionInfo::clearAppearArray() {
  const std::lock_guard hold(chainLock_);
  appeared_.clear();
}

void ZRSessionInfo::addAction(const QString& from, const QString& to) {
  const std::lock_guard hold(chainLock_);
  chain_ += from + ',' + to + ';';
  if (!std::exchange(chainWaits_, true)) kit::work([this] { keepChain(); });
}

void ZRSessionInfo::keepChain() {
  const std::lock_guard file(chainFile_);
  const QString before = takeOverChain();
  const QString chain = [&] {
    const std::lock_guard hold(chainLock_);
    chainWaits_ = false;
    return chain_.prepend(before);
  }();
  if (!chain.isEmpty()) preferences().setStringWithKey(chain, "UP_ACTION");
}

QString ZRSessionInfo::uploadSave() {
  const std::lock_guard file(chainFile_);
  const QString before = takeOverChain();
  const QString chain = [&] {
    const std::lock_guard hold(chainLock_);
    return before + std::exchange(chain_, {});
  }();
  if (!chain.isEmpty()) preferences().setStringWithKey(chain, "UP_ACTION");
  return preferences().getStringWithKey("UP_ACTION");
}

void ZRSessionInfo::addUpFailString() {
  const std::lock_guard file(chainFile_);
  const QString handedOver = preferences().getStringWithKey("UP_ACTION");
  const std::lock_guard hold(chainLock_);
  chain_ += handedOver;
}

/// What the last run didn't get rid of comes first. Null from the second call on.
QString ZRSessionInfo::takeOverChain() {
  return std::exchange(chainLoaded_, true) ? QString() : preferences().getStringWithKey("UP_ACTION");
}
