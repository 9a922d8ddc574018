#include "kit/image_view.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>
#include <tuple>

#include "kit/animation.h"
#include "kit/view_painter.h"
#include "kit/window.h"

namespace kit {
namespace {

using FittedKey = std::tuple<qint64, int, int, int, bool, double>;
std::map<FittedKey, std::weak_ptr<const Picture>> fittedPictures;

/// The same few faces come again and again while one scrolls.
void keepForNext(std::shared_ptr<const Picture> fitted) {
  constexpr size_t most = 50;
  constexpr qsizetype small = 1 << 15;  // bytes
  static std::deque<std::shared_ptr<const Picture>> latest;
  if (fitted->image.sizeInBytes() > small) return;
  latest.push_back(std::move(fitted));
  if (latest.size() > most) latest.pop_front();
}

}  // namespace

ImageView::ImageView(QRectF frame, Picture picture) : View(frame), picture_(std::move(picture)) {}

void ImageView::setImage(const Picture& picture) {
  frames_.clear();
  turning_.stop();
  show(picture);
}

void ImageView::show(const Picture& picture) {
  if (picture.image.cacheKey() == picture_.image.cacheKey() && picture.caps == picture_.caps) return;
  picture_ = picture;
  setNeedsDisplay();
}

void ImageView::setFit(Fit fit) {
  if (std::exchange(fit_, fit) != fit) setNeedsDisplay();
}

void ImageView::setRound(double radius) {
  setFit(Fit::Fill);
  setCornerRadius(radius);
  setClipsToBounds(true);
}

void ImageView::setImages(std::vector<Picture> frames, double seconds) {
  frames_ = std::move(frames);
  frame_ = 0;
  frameTime_ = frames_.empty() ? 0 : seconds / double(frames_.size());
  if (!frames_.empty()) show(frames_.front());
  cycle();
}

/// Nothing turns while it is out of sight.
void ImageView::cycle() {
  if (frames_.size() < 2 || frameTime_ <= 0 || !phoneWindow()) return turning_.stop();
  turning_.start(frameTime_, [this] {
    frame_ = (frame_ + 1) % frames_.size();
    show(frames_[frame_]);
  });
}

void ImageView::didMoveToWindow() {
  if (!phoneWindow()) fitted_.reset();
  cycle();
}

void ImageView::fadeTo(const Picture& picture, double seconds) {
  if (fading_) fading_->removeFromSuperview();
  fading_.reset();
  if (phoneWindow() && !picture_.isNull()) {
    fading_ = add<ImageView>(bounds(), picture_);
    fading_->setFit(fit_);
    fading_->setCornerRadius(cornerRadius());
    fading_->setClipsToBounds(clipsToBounds());
    animate(
        seconds, [&] { fading_->setAlpha(0); },
        [before = std::weak_ptr(fading_)](bool) {
          if (const auto view = before.lock()) view->removeFromSuperview();
        });
  }
  setImage(picture);
}

QRectF ImageView::pictureArea() const {
  const QRectF all = bounds();
  const QSizeF own = picture_.size();
  const bool stretches = fit_ == Fit::Stretch || (fit_ == Fit::Fill && !picture_.caps.isNull());
  if (stretches || own.isEmpty()) return all;
  const QSizeF size =
      fit_ == Fit::Center
          ? own
          : own.scaled(all.size(), fit_ == Fit::Fill ? Qt::KeepAspectRatioByExpanding : Qt::KeepAspectRatio);
  QRectF area(QPointF(), size);
  area.moveCenter(all.center());
  return area;
}

void ImageView::draw(QPainter& painter) {
  if (clipsToBounds() && cornerRadius() > 0) {  // with smooth corners, which no clip of a painter has
    QRectF place;
    const Picture round = content(place);
    return round.draw(painter, place);
  }
  if (fit_ == Fit::Fill || clipsToBounds()) painter.setClipRect(bounds(), Qt::IntersectClip);
  picture_.draw(painter, pictureArea());
}

Picture ImageView::content(QRectF& place) {
  if (picture_.isNull() || width() <= 0 || height() <= 0) return {};
  place = pictureArea();
  if (!picture_.caps.isNull()) return picture_;
  const double ratio = phoneWindow() ? phoneWindow()->ratio() : 1;
  const bool cut = (fit_ == Fit::Fill || clipsToBounds()) && !bounds().contains(place);
  const double radius = clipsToBounds() ? std::min({cornerRadius(), width() / 2, height() / 2}) : 0;
  const QSize pixels = (place.size() * ratio).toSize();
  if (!cut && radius <= 0 && pixels == picture_.image.size()) return picture_;

  const QRectF whole = place;
  if (cut || radius > 0) place &= bounds();
  const FittedKey key{
      picture_.image.cacheKey(), qRound(width() * ratio), qRound(height() * ratio), int(fit_), cut, radius};
  if (auto shared = fittedPictures[key].lock()) {
    fitted_ = std::move(shared);
    return *fitted_;
  }
  std::erase_if(fittedPictures, [](const auto& one) { return one.second.expired(); });
  fitted_ = std::make_shared<const Picture>(fit(whole, place, radius, ratio));
  fittedPictures[key] = fitted_;
  keepForNext(fitted_);
  return *fitted_;
}

/// Brought to the very pixels it takes on the screen, so that each frame only copies it.
QImage ImageView::fit(QRectF whole, QRectF shown, double radius, double ratio) const {
  QImage image = picture_.image;
  image.setDevicePixelRatio(1);
  const QSize pixels = (whole.size() * ratio).toSize();
  const QRect cut(((shown.topLeft() - whole.topLeft()) * ratio).toPoint(), (shown.size() * ratio).toSize());
  const double across = double(pixels.width()) / image.width(), down = double(pixels.height()) / image.height();
  // Cut before it grows: a picture that is one pixel high would fill the memory.
  const QRect part = QRectF(cut.x() / across, cut.y() / down, cut.width() / across, cut.height() / down)
                         .toAlignedRect()
                         .intersected(image.rect());
  if (part != image.rect()) image = image.copy(part);
  const QSize grown = QSizeF(part.width() * across, part.height() * down).toSize();
  if (image.size() != grown) image = image.scaled(grown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  if (grown != cut.size())
    image = image.copy(QRect(cut.topLeft() - QPointF(part.x() * across, part.y() * down).toPoint(), cut.size()));
  if (radius > 0) {
    QRectF area(QPointF(), shown.size());
    QBrush brush(image);
    brush.setTransform(QTransform::fromScale(1 / ratio, 1 / ratio));
    image = drawn(area, ratio, [&](QPainter& painter) {
              painter.setPen(Qt::NoPen);
              painter.setBrush(brush);
              painter.drawRoundedRect(bounds().translated(-shown.topLeft()), radius, radius);
            }).image;
  }
  image.setDevicePixelRatio(ratio);
  return image;
}

}  // namespace kit
