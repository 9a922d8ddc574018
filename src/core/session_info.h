#pragma once

#include <QDateTime>
#include <QGeoCoordinate>
#include <QStringList>
#include <QVariantList>

#include "core/shared.h"

/// Who is signed in, where the device is, and which screens the user passed through. Any thread:
/// `session().userID()` reads, `session().userID = id` writes.
class ZRSessionInfo {
 public:
  static ZRSessionInfo& sharedQuarvoSessionInfo();

  template <class T>
  using Shared = core::Shared<T>;

  // The account; a null user id means that nobody is signed in
  Shared<QString> userID, sessionID, userName;
  Shared<QString> account;      // as typed to sign in
  Shared<QString> accountType;  // "quarvo", or the outside service's key
  Shared<QString> password;     // in its enciphered form
  Shared<QString> thumbnailUrl, isQuarvoVIP, bindSina, follow_Vellic_Str;
  Shared<bool> canInvitaSina, changedNickName;
  Shared<QString> sinaUserId, sinaaccess_token, sinaexpires_in, sinarefreshToken;
  Shared<QVariantList> accountArray;  // everybody who signed in on this device
  Shared<QString> deviceToken, currentLanguage, downloadURL;
  Shared<QVariantList> upgradeInfo;
  void forgetUser();  // empties what belongs to the signed-in user

  // The place: the device's own fix, else what the server knows
  Shared<QGeoCoordinate> gpsLocation, serverLocation;
  Shared<int> gpsStatus;  // 2: there is a fix
  Shared<QString> locationDes;
  QGeoCoordinate getGPSLocation() const;  // invalid: neither
  QString getLat() const;                 // six decimals, "0.000000" without a place
  QString getLon() const;

  // Posting and showing
  Shared<QString> uploadID;
  Shared<QString> uploadType;  // "YES": from the camera, "NO": from the album
  Shared<int> viewmode, savePic;
  Shared<int> upBGstatus;  // 1 while a new background is on its way
  Shared<QDateTime> lastLaunch;
  Shared<bool> isAppDidReceiveMemoryWarning;

  // What the last push asked for
  Shared<int> pushType;
  Shared<QString> pushID;
  Shared<int> openMessageType{-1};
  void setPushInfo(const QVariantMap& payload);

  // The page chain: which screen was left for which. Kept in the settings, a moment later, until a poll has
  // sent it.
  void addAppearArray(const QString& screen);
  void addDisArray(const QString& screen);
  void clearAppearArray();
  void addAction(const QString& from, const QString& to);
  QString uploadSave();    // hands the chain over to a poll, and begins a new one; null: there is none
  void addUpFailString();  // takes back what was handed over

  // Notes for whoever looks into a fault; they go with the program
  Shared<QString> debugString{QString("")};
  void addDebugInfo(const QString& line) { debugString = debugString() + '\n' + line; }
  void clearDebugInfo() { debugString = QString(""); }

 private:
  ZRSessionInfo();
  void keepChain();
  QString takeOverChain();
  std::mutex chainLock_;  // held for a moment only: the main thread takes it at each change of screen
  QStringList appeared_;
  QString chain_;
  bool chainWaits_ = false;  // to be written
  std::mutex chainFile_;     // held while the settings are read or written; taken before the other
  bool chainLoaded_ = false;
};

inline ZRSessionInfo& session() { return ZRSessionInfo::sharedQuarvoSessionInfo(); }
