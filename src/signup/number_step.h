#pragma once

#include "kit/text_input.h"
#include "signup/terms_box.h"
#include "signup/zr_regist_phone1_view_controller.h"

/// Where signing up begins: a phone number, and below it the other ways in.
class NumberStep : public ZRRegistPhone1ViewController {
 protected:
  void build() override;
  void action_next() override;

 private:
  void askForCode(const QString& number);

  std::shared_ptr<kit::TextField> number_;
  std::shared_ptr<TermsBox> terms_;
};
