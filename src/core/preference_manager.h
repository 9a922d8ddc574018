#pragma once

#include <QDateTime>
#include <QStringList>
#include <QVariant>
#include <functional>
#include <optional>

/// Everything the client remembers between launches, each value under its own key. A write is on the disk when
/// it returns; a null value removes the key. Any thread.
class ZRPreferenceManager {
 public:
  static ZRPreferenceManager& sharedPreferenceManager();

  // Any key: cached pages, flags, whatever a screen wants to keep
  QVariant getValue(const QString& key) const;
  QString getStringWithKey(const QString& key) const;  // null: absent, or no text
  void setStringWithKey(const QVariant& value, const QString& key);
  void removeStringWithKey(const QString& key);
  void together(const std::function<void()>& changes);  // all or none, see kit::SettingsStore
  void shred();                                         // what was removed or replaced leaves the disk, too

  static QString stringFromDate(const QDateTime&);  // "yyyy-MM-dd HH:mm:ss" in UTC
  static QDateTime dateFromString(const QString&);  // invalid: no such date

  // Account and login
  QString getUserName() const { return text("UserName"); }
  void setUserName(const QString& v) { put("UserName", v); }
  QString getPassword() const { return text("Password"); }
  void setPassword(const QString& v) { put("Password", v); }
  QString getEncryptFlag() const { return text("EncryptFlag"); }
  void setEncryptFlag(const QString& v) { put("EncryptFlag", v); }
  QString getUserId() const { return text("UserId"); }
  void setUserId(const QString& v) { put("UserId", v); }
  QString getSessionId() const { return text("SessionId"); }
  void setSessionId(const QString& v) { put("SessionId", v); }
  QString getAccountType() const { return text("AccountType"); }
  void setAccountType(const QString& v) { put("AccountType", v); }
  bool getAutoLogin() const { return text("AutoLogin") == "TRUE"; }
  void setAutoLogin(bool v) { put("AutoLogin", trueOrFalse(v)); }
  bool getRememberMe() const { return text("RemPwd") == "TRUE"; }
  void setRememberMe(bool v) { put("RemPwd", trueOrFalse(v)); }
  QString getSinaUserId() const { return text("SinaUserId"); }
  void setSinaUserId(const QString& v) { put("SinaUserId", v); }
  QString getSinaAccess_token() const { return text("SinaAccess_token"); }
  void setSinaAccess_token(const QString& v) { put("SinaAccess_token", v); }
  QString getSinaExpires_in() const { return text("SinaExpires_in"); }
  void setSinaExpires_in(const QString& v) { put("SinaExpires_in", v); }
  QString getSinareFreshToken() const { return text("SinareFreshToken"); }
  void setSinareFreshToken(const QString& v) { put("SinareFreshToken", v); }
  QString getDeviceToken() const;
  void setDeviceToken(const QString& v) { put("DeviceToken", v); }
  QString getRegisterDevice() const { return text("RegisterDevice"); }
  void setRegisterDevice(const QString& v) { put("RegisterDevice", v); }
  QVariant getSecurityKey() const { return getValue("SecurityKey"); }
  void setSecurityKey(const QVariant& v) { put("SecurityKey", v); }
  int getContentPermission() const { return getValue("ContentPermission").toInt(); }
  void setContentPermission(int v) { put("ContentPermission", v); }
  QVariant getGPSStatus() const { return getValue("GPSStatus"); }
  void setGPSStatus(const QVariant& v) { put("GPSStatus", v); }

  // Servers chosen by hand; null: the built-in ones
  QString getJsonServer() const { return text("CurrentJsonServer"); }
  void setJsonServer(const QString& v) { put("CurrentJsonServer", v); }
  QString getWebServer() const { return text("CurrentServer"); }
  void setWebServer(const QString& v) { put("CurrentServer", v); }
  QString getXmlRpcServer() const { return text("CurrentXMLServer"); }
  void setXmlRpcServer(const QString& v) { put("CurrentXMLServer", v); }
  QString getUploadServer() const { return text("CurrentUploadServer"); }
  void setUploadServer(const QString& v) { put("CurrentUploadServer", v); }

  // First runs, hints and prompts
  QString getFirstInstall() const { return text("FirstInstalls12"); }
  void setFirstInstall(const QString& v) { put("FirstInstalls12", v); }
  bool getNoFirstRunInVersion7() const;
  void setNoFirstRunInVersion7(bool);
  bool getFirstUseTerminal() const { return flag("is_first_use"); }
  void setFirstUseTerminal(bool v) { put("is_first_use", v); }
  QString getFirstSinaLogin() const { return text("FirstSinaLogin"); }
  void setFirstSinaLogin(const QString& v) { put("FirstSinaLogin", v); }
  QString getFirstSohuLogin() const { return text("FirstSohuLogin"); }
  void setFirstSohuLogin(const QString& v) { put("FirstSohuLogin", v); }
  QString getFirstNeteasyLogin() const { return text("FirstNeteasyLogin"); }
  void setFirstNeteasyLogin(const QString& v) { put("FirstNeteasyLogin", v); }
  QVariant getFirstLogin() const { return getValue("FirstLogin"); }
  void setFirstLogin(const QVariant& v) { put("FirstLogin", v); }
  QVariant getFirstEvent() const { return getValue("FirstEvent"); }
  void setFirstEvent(const QVariant& v) { put("FirstEvent", v); }
  QVariant getFirstFocus() const { return getValue("FirstFocus"); }
  void setFirstFocus(const QVariant& v) { put("FirstFocus", v); }
  QVariant getFirstMessage() const { return getValue("FirstMessage"); }
  void setFirstMessage(const QVariant& v) { put("FirstMessage", v); }
  QVariant getFirstMe() const { return getValue("FirstMe"); }
  void setFirstMe(const QVariant& v) { put("FirstMe", v); }
  bool needShowTip() const { return flag("showTip"); }
  void setNeedShowTip(bool v) { put("showTip", v); }
  int getLastTipDay() const { return text("lastTipDay").toInt(); }
  void setLastTipDay(int v) { put("lastTipDay", QString::number(v)); }
  QString getISAddGood() const { return text("ISAddGood1"); }
  void setISAddGood(const QString& v) { put("ISAddGood1", v); }
  QString getDateGood() const { return text("GoodDate"); }
  void setDateGood(const QString& v) { put("GoodDate", v); }
  QString getAddNew() const { return text("AddNewss"); }
  void setAddNew(const QString& v) { put("AddNewss", v); }

  // How screens show themselves
  QString getViewMode() const { return text("ViewMode"); }
  void setViewMode(const QString& v) { put("ViewMode", v); }
  QString getSaveMode() const { return text("SaveMode"); }
  void setSaveMode(const QString& v) { put("SaveMode", v); }
  void removeSaveMode() { removeStringWithKey("SaveMode"); }
  bool getShowSendTextView() const { return text("showSendTextView") == "TRUE"; }
  void setShowSendTextView(bool v) { put("showSendTextView", trueOrFalse(v)); }
  bool getBolHaveRect() const { return text("BolHaveRect") == "YES"; }
  void setBolHaveRect(bool v) { put("BolHaveRect", QString(v ? "YES" : "NO")); }
  bool getShowShake() const { return flag("ShowShake"); }
  void setShowShake(bool v) { put("ShowShake", v); }

  // Counters
  int getBufferImageNum() const { return text("bufferImageNum").toInt(); }
  void setBufferImage(int v) { put("bufferImageNum", QString::number(v)); }
  QVariant getUploadNum() const { return getValue("UploadNum"); }
  void setUploadNum(const QVariant& v) { put("UploadNum", v); }

  // What the server sends along
  QString getTagVesion() const { return text("TagVesion"); }
  void setTagVesion(const QString& v) { put("TagVesion", v); }
  QVariant getCustomTagOrder() const { return getValue("CustomTagOrder"); }
  void setCustomTagOrder(const QVariant& v) { put("CustomTagOrder", v); }
  QVariant getSystemTagOrder() const { return getValue("SystemTagOrder"); }
  void setSystemTagOrder(const QVariant& v) { put("SystemTagOrder", v); }
  QVariant getActiveTagOrder() const { return getValue("ActiveTagOrder"); }
  void setActiveTagOrder(const QVariant& v) { put("ActiveTagOrder", v); }
  QString getUPloadImageViewTips() const { return text("tipsKey"); }
  void setUPloadImageViewTips(const QString& v) { put("tipsKey", v); }
  QString getForwardImageViewTips() const { return text("tipsForKey"); }
  void setForwardImageViewTips(const QString& v) { put("tipsForKey", v); }
  QVariant getCampaignEffect() const { return getValue("CampaignEffect"); }
  void setCampaignEffect(const QVariant& v) { put("CampaignEffect", v); }
  QVariantList getOriginalAdsArray() const { return list("originalADSArray"); }
  void setOriginalAdsArray(const QVariant& v) { put("originalADSArray", v); }
  QVariantList getDeletedAdsIdArray() const { return list("deletedADSIdArray"); }
  void setDeletedAdsID(const QVariant& v) { put("deletedADSIdArray", v); }
  QVariant getOriginalAdsObjectArray() const { return getValue("originalADSObjArr"); }
  void setOriginalAdsObjectArray(const QVariant& v) { put("originalADSObjArr", v); }
  QVariant getFilterData() const { return getValue("filterdatanew15"); }
  void setFilterData(const QVariant& v) { put("filterdatanew15", v); }
  QVariantList getFilterArray() const { return list("filterqueue15"); }
  void setFilterArray(const QVariant& v) { put("filterqueue15", v); }
  QVariantList getNewFilterIdArray() const;
  void setFilterNewIdArray(const QVariantList&);

  // What the user gathers
  QVariantMap getPOIId() const { return getValue("POIIdDIC").toMap(); }
  void setPOIId(const QVariant& v) { put("POIIdDIC", v); }
  QVariantList getContacts() const { return list("contacts"); }
  void setContacts(const QVariant& v) { put("contacts", v); }
  QVariant getCustomForwards() const { return getValue("customForwards"); }
  void setCustomForwards(const QVariant& v) { put("customForwards", v); }
  QVariantList getUploadArray() const { return list("uploadqueue"); }
  void setUploadArray(const QVariant& v) { put("uploadqueue", v); }
  QString getMeHeadBG() const { return text("meHeadBG"); }
  void setMeHeadBG(const QString& v) { put("meHeadBG", v); }
  QString getIconUrl() const { return text("iconUrl"); }
  void setIconUrl(const QString& v) { put("iconUrl", v); }

  /// Services that a new post is shared to, but for those that are no longer offered.
  std::optional<QStringList> getCustomShares() const;
  void setCustomShares(const QStringList&);
  void removeCustomShares();

  /// Keeps the 20 people whom the signed-in user mentioned last.
  void setTop20Ated();

  /// Clears whatever the next user must not find, but for the login itself. Where they share to, and the place
  /// they chose last, are there again when they are back.
  void forgetUser(const QString& userId);
  void welcomeUser(const QString& userId);

 private:
  ZRPreferenceManager();
  QString text(const char* key) const { return getStringWithKey(key); }
  bool flag(const char* key) const { return getValue(key).toBool(); }
  QVariantList list(const char* key) const { return getValue(key).toList(); }
  void put(const char* key, const QVariant& value) { setStringWithKey(value, key); }
  static QString trueOrFalse(bool value) { return value ? "TRUE" : "FALSE"; }
};

inline ZRPreferenceManager& preferences() { return ZRPreferenceManager::sharedPreferenceManager(); }
