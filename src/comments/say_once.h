#pragma once

#include <functional>

#include "core/reply.h"

namespace comments {

/// Sends a comment. When the answer gets lost, the newest comments tell whether the server has it; they are the
/// answer's "Comments" then. On a worker.
Reply sayOnce(const std::function<Reply()>& send, const std::function<Reply()>& newest,
              const std::function<bool(const QJsonValue&)>& isIt);

}  // namespace comments
