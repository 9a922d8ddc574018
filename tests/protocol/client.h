#pragma once

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "tests/support/standin.h"

/// A client that talks to a server of its own, with somebody signed in. The texts tell where a value came from.
struct Client {
  support::Standin server;

  Client() {
    preferences().setJsonServer(server.url());
    preferences().setSessionId("stored-sid");
    preferences().setUserId("stored-id");
    preferences().setDeviceToken("push-token");
    preferences().setAutoLogin(true);
    appState().bolSendToken = true;
    appState().screenSize = QString("4");
    appState().sendCount = 0;
    session().deviceToken = QString("push-token");
    session().userID = QString("me");
    session().sessionID = QString("sid");
    session().gpsLocation = QGeoCoordinate(31.25, 121.5);
    session().viewmode = 1;
  }
};
