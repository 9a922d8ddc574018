#pragma once

#include <QStringList>
#include <functional>

#include "camera/open.h"

/// Links of the client's own scheme, from elsewhere on the desktop, from notifications, banners and web pages.
/// Each is read into a way, which waits for the main screens if need be; a newer link takes its place.
namespace shell {

using Way = std::function<void()>;
Way readRoute(const QString& url, bool comeInTopic);  // null: it leads nowhere
camera::Start cameraChoice(const QStringList& parts);

void wxGo2EventDetail();  // goes the way that waits, unless nobody is signed in or the camera is open

void openURL(const QString& url);  // a link from outside; nobody being signed in, it is dropped

/// At launch: the main screens need a moment. With or without the scheme.
void pushAppLanchBack(const QString& route);
void pushAppLanch(const QString& route);

}  // namespace shell
