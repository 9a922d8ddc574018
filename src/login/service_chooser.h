#pragma once

#include "screens/zr_action_view_controller.h"

/// A screen that offers ways to log in, and opens the main screens when an outside service has let the user in.
class ServiceChooser : public ZRController, public ActionViewControllerDelegate {
 public:
  void loginByThirdPartyWithMark(const QString& service, bool shareWithFriends = false);
  void actionViewTerminated(const ActionResult&, const QJsonObject& reply) override;
};
