#pragma once

#include <QString>

/// Lists of people.
namespace people {

/// The user's friends on a linked service; `name` is how the service calls itself.
void openFriendsOnService(const QString& service, const QString& name);

}  // namespace people
