#pragma once

#include <QJsonObject>

/// Notifications that the server sends to this device, and its registration for them.
namespace shell {

void registerForNotifications();
void setIdentify();  // tells the server, once for each installation, that this device is in use

/// What a tapped notification asks for: a link, a post, or the messages.
void checkPush(const QJsonObject& payload, bool bolStart);
void didReceiveRemoteNotification(const QJsonObject& payload);

}  // namespace shell
