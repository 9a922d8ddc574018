#include "comments/say_once.h"

#include "kit/tasks.h"

namespace comments {

Reply sayOnce(const std::function<Reply()>& send, const std::function<Reply()>& newest,
              const std::function<bool(const QJsonValue&)>& isIt) {
  const Reply answer = send();
  if (answer.arrived) return answer;
  for (const double wait : {0.5, 1.5, 3.0}) {  // it may still be on its way
    if (!kit::pause(wait)) return answer;
    const Reply page = newest();
    if (!page.arrived) return answer;
    const QJsonArray there = reply::list(page.data(), "list");
    if (page.ok() && std::any_of(there.begin(), there.end(), isIt))
      return {true, {{"rsp", 1}, {"data", QJsonObject{{"is_success", "true"}, {"Comments", page.data()}}}}};
  }
  return answer;
}

}  // namespace comments
