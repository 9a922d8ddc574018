#include "protocol/once.h"

#include "kit/tasks.h"

Reply protocol::once(const std::function<Reply()>& send, const std::function<Reply()>& find) {
  const Reply answer = send();
  if (answer.arrived) return answer;
  for (const double wait : {0.5, 1.5, 3.0}) {  // it may still be on its way
    if (!kit::pause(wait)) return answer;
    const Reply found = find();
    if (!found.arrived) return answer;
    if (found.ok()) return found;
  }
  return answer;
}
