#pragma once

#include <QString>

struct ZRAppState;

/// Links of the client's own scheme, from elsewhere on the desktop, from notifications, banners and web pages.
/// Each leaves what it asks for in `appState()` until its screen opens.
namespace shell {

/// Notes down what the link asks for. False: nothing that could be opened now.
bool readRoute(const QString& url, bool comeInTopic, ZRAppState&);

void wxGo2EventDetail();  // opens what was noted down, unless nobody is signed in or the camera is open
void forgetRoute();

void openURL(const QString& url);  // a link from outside; nobody being signed in, it is dropped

/// At launch: the main screens need a moment. With or without the scheme.
void pushAppLanchBack(const QString& route);
void pushAppLanch(const QString& route);

}  // namespace shell
