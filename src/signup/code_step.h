#pragma once

#include "kit/tasks.h"
#include "kit/text_input.h"
#include "signup/zr_regist_phone1_view_controller.h"

/// The code that was sent to the phone.
class CodeStep : public ZRRegistPhone1ViewController {
 public:
  explicit CodeStep(const QString& phoneNumber) : phoneNumber_(phoneNumber) {}

 protected:
  void build() override;
  void action_next() override;

 private:
  void action_retryAuthCode();

  const QString phoneNumber_;
  std::shared_ptr<kit::TextField> code_;
  std::shared_ptr<kit::Button> retry_;
};
