#pragma once

#include <QString>

namespace login {

QString presentKey(const QString& service);  // some had others

/// Older clients kept passwords as they were typed, and knew some services by other keys. Mends what they left
/// behind, once. Before any stored login is used or a new one is stored; on a worker.
void mendStoredLogins();

}  // namespace login
