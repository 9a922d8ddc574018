#pragma once

#include <QString>
#include <memory>

class BaseViewController;

/// What the older screens of other rooms open here.
namespace messages {

std::shared_ptr<BaseViewController> makeMessageCentre();  // reminders and conversations, in tabs
void openOlderConversation(const QString& userId, const QString& userName);

}  // namespace messages
