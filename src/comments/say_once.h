#pragma once

#include <functional>

#include "core/reply.h"

namespace comments {

/// Sends a comment. When the answer gets lost the server may have the comment or not, and to send it again could
/// double it: so the newest ones are looked at for some seconds first. Found there, they are the answer's
/// "Comments". On a worker.
Reply sayOnce(const std::function<Reply()>& send, const std::function<Reply()>& newest,
              const std::function<bool(const QJsonValue&)>& isIt);

}  // namespace comments
