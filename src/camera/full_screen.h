#pragma once

#include "screens/zr_controller.h"

namespace camera {

/// A page of the camera. It has the whole screen, the status band's place too: a bar, the picture below it, room
/// for shelves, and what is pressed at the bottom.
class FullScreen : public ZRController {
 public:
  FullScreen();
  ~FullScreen() override;

 protected:
  static constexpr double bar = 44, foot = 78;
  QRectF picturePlace();
  std::shared_ptr<kit::Button> addButton(QRectF, const char* picture, int key, std::function<void()> tapped);
  std::shared_ptr<kit::Label> addTitle(const QString& tag);
  std::shared_ptr<kit::Button> addNextButton();  // sends rightClick()
  void pressBy(int key, const std::shared_ptr<kit::Control>&);

  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;
};

}  // namespace camera
