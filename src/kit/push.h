#pragma once

#include <QJsonObject>
#include <functional>
#include <memory>

/// Messages the server sends to a phone whose program may not even run. Here they come from whoever reaches
/// the running program (its option `--push '{…}'`) and from tests.
namespace kit::push {

/// Asks for the token under which this device is reached.
void registerDevice(std::function<void(const QString& token)>);
void setToken(const QString&);  // null: registering fails and nobody is told

void deliver(const QJsonObject& payload);
[[nodiscard]] std::shared_ptr<void> onPush(std::function<void(const QJsonObject& payload)>);

void setBadge(int);  // the number on the program's icon; 0: none
int badge();

}  // namespace kit::push
