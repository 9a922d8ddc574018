#pragma once

#include "kit/text_input.h"
#include "signup/terms_box.h"
#include "signup/zr_regist_phone1_view_controller.h"

/// An e-mail address and a password in place of the phone.
class MailStep : public ZRRegistPhone1ViewController {
 protected:
  void build() override;
  void action_next() override;

 private:
  std::shared_ptr<kit::TextField> address_, password_, again_;
  std::shared_ptr<TermsBox> terms_;
};
