#pragma once

#include "screens/base_view_controller.h"

/// Tries ways to keep white text readable on a light picture. For whoever works on the look; nothing opens it.
class HomeViewController : public BaseViewController {
 public:
  void testBlurText();   // eight faint shadows without blur
  void testBlurText2();  // four soft ones
  void testBlurText3();  // one soft halo

 protected:
  void viewDidLoad() override;

 private:
  void showText(const std::vector<QSizeF>& shadows, QColor, double blur);
};
