#include "core/preference_manager.h"

#include "core/app_state.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/files.h"
#include "kit/store.h"

namespace {

constexpr char dateFormat[] = "yyyy-MM-dd HH:mm:ss";

kit::SettingsStore& store() {
  static kit::SettingsStore store(kit::documentsFolder() + "/settings.sqlite");
  return store;
}

/// An older client kept name and password together.
void takeOverLoggedUser(ZRPreferenceManager& settings) {
  const QVariantMap user = kit::unarchive(settings.getValue("loggedUser").toByteArray()).toMap();
  if (user.isEmpty()) return;
  if (settings.getUserName().isEmpty() || settings.getPassword().isEmpty()) {
    const QString name = user["USERNAME"].toString();
    const std::optional<QString> password = settings.getEncryptFlag().isNull()
                                                ? user["PASSWORD"].toString()
                                                : core::encipherPassword(user["PASSWORD"].toString());
    if (!name.isNull() && user.contains("PASSWORD") && password) {
      settings.setUserName(name);
      settings.setPassword(*password);
    }
  }
  settings.removeStringWithKey("loggedUser");
}

QString firstRunKey() { return "isNoFirstRunV7" + session().userID(); }

}  // namespace

ZRPreferenceManager& ZRPreferenceManager::sharedPreferenceManager() {
  static ZRPreferenceManager manager;
  return manager;
}

ZRPreferenceManager::ZRPreferenceManager() { takeOverLoggedUser(*this); }

QVariant ZRPreferenceManager::getValue(const QString& key) const { return store().value(key); }

QString ZRPreferenceManager::getStringWithKey(const QString& key) const {
  const QVariant value = getValue(key);
  return value.canConvert<QString>() ? value.toString() : QString();
}

void ZRPreferenceManager::setStringWithKey(const QVariant& value, const QString& key) {
  const bool isNothing = value.typeId() == QMetaType::QString && value.toString().isNull();
  store().setValue(key, isNothing ? QVariant() : value);
}

void ZRPreferenceManager::together(const std::function<void()>& changes) { store().together(changes); }
void ZRPreferenceManager::shred() { store().shred(); }
void ZRPreferenceManager::removeStringWithKey(const QString& key) { store().remove(key); }

QString ZRPreferenceManager::stringFromDate(const QDateTime& date) { return date.toUTC().toString(dateFormat); }

QDateTime ZRPreferenceManager::dateFromString(const QString& text) {
  QDateTime date = QDateTime::fromString(text, dateFormat);
  date.setTimeSpec(Qt::UTC);
  return date;
}

QString ZRPreferenceManager::getDeviceToken() const {
  return appState().bolSendToken ? text("DeviceToken") : QString();
}

bool ZRPreferenceManager::getNoFirstRunInVersion7() const { return getValue(firstRunKey()).toBool(); }
void ZRPreferenceManager::setNoFirstRunInVersion7(bool value) { setStringWithKey(value, firstRunKey()); }

QVariantList ZRPreferenceManager::getNewFilterIdArray() const {
  return kit::unarchive(getValue("FilterIdArray").toByteArray()).toList();
}
void ZRPreferenceManager::setFilterNewIdArray(const QVariantList& ids) { put("FilterIdArray", kit::archive(ids)); }

std::optional<QStringList> ZRPreferenceManager::getCustomShares() const {
  const QVariant stored = getValue("customShares1");
  if (!stored.isValid()) return std::nullopt;
  QStringList shares = stored.toStringList();
  shares.removeIf([](const QString& service) { return service == "facebook" || service == "twitter"; });
  return shares;
}
void ZRPreferenceManager::setCustomShares(const QStringList& services) { put("customShares1", services); }
void ZRPreferenceManager::removeCustomShares() { removeStringWithKey("customShares1"); }

constexpr const char* ownChoices[] = {"customShares1", "POIIdDIC"};

void ZRPreferenceManager::welcomeUser(const QString& userId) {
  if (userId.isEmpty()) return;
  for (const char* key : ownChoices)
    if (const QVariant kept = getValue(userId + key); kept.isValid()) put(key, kept);
}

void ZRPreferenceManager::forgetUser(const QString& userId) {
  for (const char* key : ownChoices)
    if (!userId.isEmpty()) setStringWithKey(getValue(key), userId + key);
  for (const char* key : {"GOOD_SET", "customShares1", "contacts", "uploadContact", "POIIdDIC", "insertPlaceId",
                          "VIP_LEVEL", "ated", "eventList"})
    removeStringWithKey(key);
  for (const char* picture : {"meHeadBG", "iconUrl"})
    if (!text(picture).isEmpty()) put(picture, "");
}

void ZRPreferenceManager::setTop20Ated() {
  const QString key = session().userID() + "ateds1";
  setStringWithKey(getValue(key).toList().mid(0, 20), key);
}
