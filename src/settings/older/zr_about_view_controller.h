#pragma once

#include "screens/zr_controller.h"

/// The older page about the client, with links. Nothing opens it yet.
class ZRAboutViewController : public ZRController {
 public:
  static QString addressOf(const QString& link);  // as written, or with the scheme that it lacks

 protected:
  void viewDidLoad() override;

 private:
  void addLine(QRectF, const QString& text, double size, QColor);
  void addLink(double y, const char* title, const QString& link);
};
