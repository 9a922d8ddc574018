#pragma once

#include <QJsonObject>

#include "screens/zr_controller.h"

/// The advertisement that covers the screen when the program starts. It goes by itself; after a while a tap sends
/// it away, and one on its banner does so at once and opens what it is about.
class ZRFirstADViewController : public ZRController {
 public:
  /// "flashadvdata" of the stored record. Push it without animation.
  explicit ZRFirstADViewController(const QJsonObject& dict);

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;

 private:
  void showPictures();
  QString sourceFromUnZip(const char* key) const;
  QRectF bannerRect();
  void later(const char* seconds, std::function<void()> then);
  void gotoLink();
  void backToOut();

  const QJsonObject dict_;
  bool bolCanGo_ = false, gone_ = false;
};
