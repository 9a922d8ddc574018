#include "shell/centre_slide.h"

#include <algorithm>
#include <cmath>

#include "kit/animation.h"
#include "kit/self.h"

namespace {

constexpr double openDistance = 280, openScale = 0.8, slideTime = 0.3;
constexpr double dragToDecide = 60;  // from where it rests

double restOf(CentreSlide::Place place) {
  return place == CentreSlide::InPlace ? 0 : place == CentreSlide::LeftOpen ? openDistance : -openDistance;
}

}  // namespace

void CentreSlide::slideTo(Place to) {
  place_ = to;
  if (to != InPlace) uncover(to);
  on_leave(to);
  auto step = kit::guard(
      this, [this, from = shown_, end = restOf(to)](double share) { show(std::lerp(from, end, share)); });
  const auto move = [&] {
    if (!kit::animateValue(centre_, this, step)) step(1);
  };
  kit::animate(slideTime, 0, kit::Curve::EaseOut, move, kit::guard(this, [this, slide = ++slides_](bool) {
                 if (slide != slides_) return;
                 if (place_ == InPlace) uncover(InPlace);
                 on_rest(place_);
               }));
}

void CentreSlide::drag(const kit::PanGesture& pan) {
  using State = kit::Gesture::State;
  if (pan.state() == State::Began) {
    ++slides_;
    kit::animateValue(centre_, this, {});  // it stops where the finger caught it
    grabbed_ = shown_;
  }
  // An open drawer opens no further, and doesn't turn into the other one.
  const double least = grabbed_ > 0 ? 0 : grabbed_ < 0 ? -openDistance : -centre_.width();
  const double most = grabbed_ < 0 ? 0 : grabbed_ > 0 ? openDistance : centre_.width();
  const double offset = std::clamp(grabbed_ + pan.translation().x(), least, most);
  if (offset != 0) uncover(offset > 0 ? LeftOpen : RightOpen);
  show(offset);
  if (pan.state() != State::Began && pan.state() != State::Changed) slideTo(placeToRest());
}

CentreSlide::Place CentreSlide::placeToRest() const {
  const double open = std::abs(shown_);
  const bool opens = grabbed_ == 0                        ? open > dragToDecide
                     : std::abs(grabbed_) == openDistance ? open >= openDistance - dragToDecide
                                                          : open >= openDistance / 2;
  return !opens ? InPlace : shown_ > 0 ? LeftOpen : RightOpen;
}

void CentreSlide::uncover(Place drawer) {
  if (std::exchange(uncovered_, drawer) != drawer) on_uncover(drawer);
}

/// The edge that bounds the drawer keeps to the finger while the whole shrinks.
void CentreSlide::show(double offset) {
  shown_ = offset;
  const double open = std::min(std::abs(offset) / openDistance, 1.0), scale = 1 - (1 - openScale) * open;
  const double half = centre_.width() * scale / 2;
  centre_.setTransform(QTransform::fromScale(scale, scale));
  centre_.setCenter({offset >= 0 ? offset + half : centre_.width() + offset - half, centre_.center().y()});
}
