#pragma once

#include "kit/text_input.h"
#include "screens/zr_controller.h"

struct Reply;

/// Has the server send a forgotten password, by e-mail or to a phone, and closes once it has.
class ZRFetchPasswordController : public ZRController {
 public:
  explicit ZRFetchPasswordController(bool isByPhone) : isByPhone_(isByPhone) {}
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void askByEmail(const QString& address);
  void askByPhone(const QString& number, const QString& code);
  void succeed(const Reply&, const char* text);

  const bool isByPhone_;
  std::shared_ptr<kit::TextField> genericTextField_, authcodeTextField_;
};
