#pragma once

#include <QDateTime>
#include <QVariantMap>
#include <atomic>

#include "core/shared.h"

/// What the whole program shares while it runs, and nothing of it is kept. What acts on it lives with the
/// features. Members are for the main thread, but for those marked "any thread".
struct ZRAppState {
  // The device
  float iosVersion = 7.1f;                // any thread
  QString iosPlatform;                    // model, such as "iPhone5,2"
  core::Shared<QString> screenSize;       // "3" for the old small devices, else "4"; null before start; any thread
  std::atomic_bool bolSendToken = false;  // until then the push token stays at home; any thread
  double cameraEffectW = 1024, cameraEffectH = 1024;
  static double getScreenHeight();  // points; any thread
  static double availableMemory();  // megabytes; any thread
  bool memoryWarm() const;          // too little memory for more pictures; never in the camera; any thread
  void readDevice();                // fills in the members above, at start

  bool memoryWarning = false;  // the next new post leaves time to free some

  bool isDeveloper = false;  // started with the switch that opens the choice of servers

  // Requests
  std::atomic_int totalReq = 0;       // number of the latest counted one; any thread
  std::atomic_int sendCount = 0;      // failures in a row; any thread
  core::Shared<QString> requestJson;  // the latest envelope, redacted; any thread

  // Unread counts, as the server words them
  QString good7Num, at7Num, comment7Num, notify7Num, fans7Num, visitor;
  QVariantMap fansDicApp;
  int badgeNum = 0;
  int msType = 1;  // message page that a push asked for
  int newPrivateNum = 0, newRemindNum = 0, newGoodNum = 0;
  bool bolNotDoMessageCount = false;  // the next poll leaves the counts alone

  // Times and limits
  QDateTime lastLaunch, lastGetAD;
  int photoAudioLength = 30, commentAudioLength = 30;  // seconds

  // An account being added
  bool isAddAccount = false;

  // Camera and editor
  std::atomic_bool bolInCamera = false;  // any thread
  bool bolRotate = false, bolTiaose = false, bolBlur = false;

  bool bolInBackground = false, bolPassActive = false;
  int lastIndex = 0;

  void forgetUser();  // the counts of whoever was signed in
};

ZRAppState& appState();
