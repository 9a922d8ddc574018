#pragma once

#include "screens/zr_controller.h"

/// How a sign-up or login ended. The kind is "register…" or the service's key.
struct ActionResult {
  QString kind, account, password;
};

struct ActionViewControllerDelegate {
  virtual ~ActionViewControllerDelegate() = default;
  virtual void actionViewTerminated(const ActionResult&, const QJsonObject& data) = 0;
};

/// A screen that does one thing for another and tells it how that went.
class ZRActionViewController : public ZRController {
 public:
  std::weak_ptr<ActionViewControllerDelegate> actionDelegate;

 protected:
  void terminate(const ActionResult&, const QJsonObject& data = {});
};
