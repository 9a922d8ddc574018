#pragma once

#include "kit/tasks.h"
#include "kit/view.h"

namespace kit {

/// The clock, the signal and the battery on top of the screen, and whether the server is being asked.
class StatusBand : public View {
 public:
  StatusBand();
  void setColor(QColor);

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  QColor color_ = Qt::black;
  QString time_;
  Timer clock_;
  std::shared_ptr<void> busy_;
};

}  // namespace kit
