#pragma once

#include "kit/text_input.h"
#include "screens/zr_controller.h"

/// Somebody copies the code of a picture, to show that they are no program. `typed` hears it once the page has
/// gone.
class PictureCodePage : public ZRController {
 public:
  using Typed = std::function<void(const QString& code)>;
  explicit PictureCodePage(Typed typed) : typed_(std::move(typed)) {}

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;

 private:
  void finish();

  const Typed typed_;
  std::shared_ptr<kit::TextField> authcodeTextField_;
};
