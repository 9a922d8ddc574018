#pragma once

#include "screens/zr_controller.h"

/// What a newcomer likes best. There is only the way on: to people who post such pictures.
class ZRChooseInterestViewController : public ZRController {
 public:
  explicit ZRChooseInterestViewController(const QJsonArray& interests) : interests_(interests) {}

 protected:
  void viewDidLoad() override;

 private:
  void createTipView();
  void createInterestItems();
  void action_clickItem(const QString& interest);

  const QJsonArray interests_;
};
