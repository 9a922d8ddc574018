#include "comments/say_once.h"

#include "protocol/once.h"

namespace comments {

Reply sayOnce(const std::function<Reply()>& send, const std::function<Reply()>& newest,
              const std::function<bool(const QJsonValue&)>& isIt) {
  return protocol::once(send, [&] {
    const Reply page = newest();
    const QJsonArray there = reply::list(page.data(), "list");
    if (page.ok() && std::ranges::any_of(there, isIt))
      return Reply{true, {{"rsp", 1}, {"data", QJsonObject{{"is_success", "true"}, {"Comments", page.data()}}}}};
    return Reply{page.arrived, {}};
  });
}

}  // namespace comments
