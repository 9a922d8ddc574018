#include "screens/zr_action_view_controller.h"

void ZRActionViewController::terminate(const ActionResult& result, const QJsonObject& data) {
  if (auto opener = actionDelegate.lock()) opener->actionViewTerminated(result, data);
}
