#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"

/// A picture by its address. What arrives for an address that is no longer wanted is never shown.
class GImageView : public kit::ImageView {
 public:
  explicit GImageView(QRectF frame = {}) : ImageView(frame) {}

  void loadImage(const QString& url,
                 const kit::Picture& defaultImage = {});  // shown meanwhile; none: what was there
  const QString& urlnow() const { return urlnow_; }

  /// Shows a picture that is at hand; with a cover it is cut to the cover's shape.
  void setImage(const kit::Picture&);
  kit::Picture coverImage;

  bool isOrActiveView = false;               // a spinner while it loads
  std::function<void()> imageDownFinsished;  // the picture of the address is shown

 private:
  void endSpinner();

  QString urlnow_;
  std::shared_ptr<void> wanted_;
  std::shared_ptr<kit::Spinner> spinner_;
};
