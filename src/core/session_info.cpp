#include "core/session_info.h"

#include <QVariantMap>

#include "core/preference_manager.h"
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
    const std::lock_guard hold(chainLock_);
    chain_.clear();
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
  loadChain();
  chain_ += from + ',' + to + ';';
  preferences().setStringWithKey(chain_, "UP_ACTION");
}

QString ZRSessionInfo::uploadSave() {
  const std::lock_guard hold(chainLock_);
  loadChain();
  if (!chain_.isEmpty()) preferences().setStringWithKey(std::exchange(chain_, {}), "UP_ACTION");
  return preferences().getStringWithKey("UP_ACTION");
}

void ZRSessionInfo::addUpFailString() {
  const std::lock_guard hold(chainLock_);
  chain_ += preferences().getStringWithKey("UP_ACTION");
}

/// What the last run didn't get rid of comes first.
void ZRSessionInfo::loadChain() {
  if (!std::exchange(chainLoaded_, true)) chain_ = preferences().getStringWithKey("UP_ACTION");
}
