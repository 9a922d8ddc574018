#pragma once

#include "kit/button.h"

namespace camera {

/// What is pressed to take a photograph, or to begin and end a film.
class Shutter : public kit::Control {
 public:
  explicit Shutter(QPointF center);
  void setFilm(bool);
  void setTaken(double share);  // of the longest film; 0: none is being taken

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  void stateChanged() override { setNeedsDisplay(); }

 private:
  bool film_ = false;
  double taken_ = 0;
};

}  // namespace camera
