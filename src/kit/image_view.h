#pragma once

#include "kit/tasks.h"
#include "kit/view.h"

namespace kit {

class ImageView : public View {
 public:
  enum class Fit { Stretch, Inside, Fill, Center };

  explicit ImageView(QRectF frame = {}, Picture = {});

  void setImage(const Picture&);
  const Picture& image() const { return picture_; }
  void setFit(Fit);                                      // Fill cuts off what hangs over
  void setRound(double radius);                          // Fill, with round corners for all that lies on it, too
  void setImages(std::vector<Picture>, double seconds);  // one after the other, for ever; none: stop
  void fadeTo(const Picture&, double seconds = 0.2);

  QSizeF sizeThatFits(QSizeF) const override { return picture_.size(); }

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  Picture content(QRectF& place) override;
  void didMoveToWindow() override;

 private:
  QRectF pictureArea() const;
  QImage fit(QRectF whole, QRectF shown, double radius, double ratio) const;
  void show(const Picture&);
  void cycle();

  Picture picture_;
  std::shared_ptr<const Picture> fitted_;  // shared by all views that show it alike
  Fit fit_ = Fit::Stretch;
  std::vector<Picture> frames_;
  double frameTime_ = 0;
  size_t frame_ = 0;
  Timer turning_;
  std::shared_ptr<ImageView> fading_;  // the picture before, on its way out
};

}  // namespace kit
