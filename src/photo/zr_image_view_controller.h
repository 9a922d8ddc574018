#pragma once

#include "photo/open.h"
#include "screens/zr_controller.h"

/// A photograph alone. It can be enlarged, and kept in the album with the author's name on it. A tap takes the bar
/// away, or brings it back.
class ZRImageViewController : public ZRController {
 public:
  explicit ZRImageViewController(photo::Alone shown) : shown_(std::move(shown)) {}

  void leftClick() override { back(); }
  void rightClick() override;

  /// With the network's mark, the author and a title line at the lower right.
  static QImage stamp(const kit::Picture&, const QString& userName);

 protected:
  void viewDidLoad() override;

 private:
  void settle(const kit::Picture&);
  void imageViewDidClicked();

  const photo::Alone shown_;
  std::shared_ptr<kit::ImageView> mIV_;
  std::vector<std::shared_ptr<kit::View>> navBar_;
  std::shared_ptr<void> wanted_;
  std::shared_ptr<kit::Spinner> spinner_;
  bool navBarShow_ = true;
  bool isSettled_ = false, isAsked_ = false, isSaved_ = false;  // the picture; to save it; and done
};
