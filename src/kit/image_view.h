#pragma once

#include "kit/view.h"

namespace kit {

class ImageView : public View {
 public:
  enum class Fit { Stretch, Inside, Fill, Center };

  explicit ImageView(QRectF frame = {}, Picture = {});

  void setImage(const Picture&);
  const Picture& image() const { return picture_; }
  void setFit(Fit);                                 // Fill cuts off what hangs over
  void setImages(std::vector<Picture>, double seconds);   // one after the other, for ever; none: stop
  void fadeTo(const Picture&, double seconds = 0.2);

  QSizeF sizeThatFits(QSizeF) const override { return picture_.size(); }

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  QSGNode* updatePaintNode(QSGNode*, UpdatePaintNodeData*) override;   // pictures go to the screen without a painter

 private:
  Picture picture_;
  Fit fit_ = Fit::Stretch;
  struct Cycle;
  std::shared_ptr<Cycle> cycle_;
};

}  // namespace kit
