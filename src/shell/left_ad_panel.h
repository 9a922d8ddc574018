#pragma once

#include "kit/view.h"
#include "shell/advertisement_data_object.h"

class GImageView;

/// An advertisement in the left drawer, of which a strip shows until the user opens it.
class LeftAdPanel : public kit::View {
 public:
  static constexpr double whole = 105, covered = 70;  // points, and how many of them lie under the menu
  LeftAdPanel();

  std::function<void()> on_toggle;  // opened or closed: everything below moves
  bool isADOpen() const { return isADOpen_; }
  double visibleHeight() const { return isADOpen_ ? whole : whole - covered; }
  void show(const Advertisements&);  // the first one; none: the panel hides

 private:
  void openADView();
  void jumpToAdPage();

  AdvertisementDataObject ad_;
  bool isADOpen_ = false;
  std::shared_ptr<GImageView> picture_;
  std::shared_ptr<kit::View> arrow_, arrowButton_;
};
