#pragma once

#include <functional>

#include "core/reply.h"

namespace protocol {

/// Sends what must not be carried out twice. When the answer gets lost the server may have carried it out or not:
/// so `find` looks for some seconds whether it has. It answers in the server's place if so; "rsp" 0 says not yet.
/// On a worker.
Reply once(const std::function<Reply()>& send, const std::function<Reply()>& find);

}  // namespace protocol
