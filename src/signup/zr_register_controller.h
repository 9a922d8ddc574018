#pragma once

#include "kit/text_input.h"
#include "protocol/account.h"
#include "screens/zr_controller.h"
#include "signup/terms_box.h"

namespace signup {
class FormCard;
}

/// The older form, which makes an account at once: by e-mail, by phone, or for a guest with nothing but a name.
/// It leads to the login page.
class ZRRegisterController : public ZRController {
 public:
  explicit ZRRegisterController(const QString& regType) : regType_(regType) {}
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void addFields(signup::FormCard&);
  bool isFaultless() const;
  void RegisterButtonAction();
  void registered(const Reply&);

  QString text(const std::shared_ptr<kit::TextField>& field) const { return field ? field->text() : QString(); }

  const QString regType_;  // "email", "phone" or "whitelist"
  std::shared_ptr<kit::TextField> displayNameTF_, userAccountTF_, passwordTF_, retypePasswordTF_, authcodeTF_;
  std::shared_ptr<TermsBox> terms_;
};
