#pragma once

#include <functional>

#include "core/reply.h"
#include "kit/text_input.h"
#include "screens/zr_controller.h"

/// Asks for the user's own phone number, and sends it with the address book to the server, which finds out who of
/// them is here.
class ZRUploadPhoneViewController : public ZRController {
 public:
  explicit ZRUploadPhoneViewController(std::function<void()> left) : on_leave_(std::move(left)) {}
  void back() override;

 protected:
  void viewDidLoad() override;

 private:
  void buildField(double y);
  void doFinish();
  void answered(const Reply&);

  const std::function<void()> on_leave_;
  std::shared_ptr<kit::TextField> field_;
};
