#pragma once

#include "screens/zr_controller.h"

/// Reports a post to those who run the network, for one of three reasons.
class ZRAskReportViewController : public ZRController {
 public:
  explicit ZRAskReportViewController(const QString& placeId) : event_id_str_(placeId) {}
  void rightClick() override;  // sends it

 protected:
  void viewDidLoad() override;

 private:
  void addReason(kit::View& page, int place);
  void selectMath(int place);

  const QString event_id_str_;
  std::vector<std::shared_ptr<kit::Button>> marks_;
  int selected_ = 0;
};
