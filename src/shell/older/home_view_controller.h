#pragma once

#include "screens/base_view_controller.h"
#include "screens/g_table_view_v2.h"

/// Tries ways to keep white text readable on a light picture, over an empty list. For whoever works on the look;
/// nothing opens it.
class HomeViewController : public BaseViewController {
 public:
  void testBlurText();   // eight faint shadows without blur
  void testBlurText2();  // four soft ones
  void testBlurText3();  // one soft halo

 protected:
  void viewDidLoad() override;

 private:
  void showText(const std::vector<QSizeF>& shadows, QColor, double blur);

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<kit::View> sample_;
};
