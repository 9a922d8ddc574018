#pragma once

#include "kit/gesture.h"

/// Slides the centre of the main screens aside, by finger or by itself. It is always on its way to one of three
/// places; a finger, or another call, may take it over at any moment.
class CentreSlide : public std::enable_shared_from_this<CentreSlide> {
 public:
  enum Place { InPlace, LeftOpen, RightOpen };  // which drawer is uncovered
  explicit CentreSlide(kit::View& centre) : centre_(centre) {}

  std::function<void(Place)> on_uncover;  // a drawer comes into sight
  std::function<void(Place)> on_leave;    // the centre will come to rest there
  std::function<void(Place)> on_rest;     // it has

  void slideTo(Place);
  void drag(const kit::PanGesture&);
  Place place() const { return place_; }

 private:
  void uncover(Place);
  void show(double offset);
  Place placeToRest() const;

  kit::View& centre_;
  Place place_ = InPlace, uncovered_ = InPlace;
  double shown_ = 0, grabbed_ = 0;  // points to the right of its place; below 0 to the left
  int slides_ = 0;                  // only the latest one's end counts
};
