#pragma once

#include "screens/zr_controller.h"

/// A word to those who run the network. Which version it comes from is written there already.
class ZRFeedbackViewController : public ZRController {
 public:
  void rightClick() override { ok(); }

 protected:
  void viewDidLoad() override;

 private:
  bool mayChange(int length, const QString& by) const;
  void textDidChange();
  void ok();

  std::shared_ptr<kit::TextView> feedbackTV_;
  std::shared_ptr<kit::Label> charNumL_;  // how much more may be said
};
