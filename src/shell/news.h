#pragma once

#include <QJsonObject>
#include <functional>

namespace shell {

/// Asks the server what is new for the user and puts the answer in its places. `then` comes in any case.
void rungetNewMessage(std::function<void()> then = {});

void applyNews(const QJsonObject& news);  // "data" of a good answer

}  // namespace shell
