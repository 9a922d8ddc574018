#pragma once

#include "kit/image_view.h"

/// One star of a rating.
class ZRRattingView : public kit::ImageView {
 public:
  explicit ZRRattingView(QRectF frame);

  std::function<void(ZRRattingView&)> rattingViewWillFinishRatting;  // touched
  std::function<void(ZRRattingView&)> rattingViewDidFinishRatting;   // released

  bool touch(const kit::Touch&) override;
};

/// Five stars, tagged 1 to 5. Whoever hears of their touches says what the rating is, and has it drawn.
class ZRRattingBGView : public kit::View {
 public:
  explicit ZRRattingBGView(QRectF frame);

  std::vector<std::shared_ptr<ZRRattingView>> stars;

  int starViewTag = 0;           // the rating
  void viewWillFinishRatting();  // fills the stars up to it
  void didFinishRatting();       // empties those after it
};
