#pragma once

#include "kit/tasks.h"
#include "kit/text_input.h"
#include "signup/zr_regist_phone1_view_controller.h"

/// The code that was sent to the phone.
class CodeStep : public ZRRegistPhone1ViewController {
 public:
  /// `told`: what the server says of the code, if anything.
  CodeStep(const QString& phoneNumber, const QString& told) : phoneNumber_(phoneNumber), told_(told) {}

 protected:
  void build() override;
  void action_next() override;

 private:
  void action_retryAuthCode();

  const QString phoneNumber_, told_;
  std::shared_ptr<kit::TextField> code_;
  std::shared_ptr<kit::Button> retry_;
};
