#pragma once

#include "screens/g_image_view.h"

/// A user's avatar with its badges. A tap stops what plays and opens the user's home page.
class ZR7HeadView : public kit::View {
 public:
  explicit ZR7HeadView(QRectF frame);

  /// Another user than before, or none, starts afresh, without badge, picture or frame of one's own. For the same
  /// user a null address leaves the picture that was there. No frame picture hides the frame.
  void setHeadData(const QString& url, const kit::Picture& headframe, const QString& uid);

  /// Shows one badge more: the organisation's before the star's before the VIP's. Flags are texts; "true" and
  /// "YES" set them. Call it after `setHeadData`.
  void setStar(const QString& vip, const QString& is_super_star, const QString& is_organization);

  const QString& userId() const { return userId_; }

 private:
  void reset();
  void clickHead();

  QString userId_;
  std::shared_ptr<GImageView> userHead_;
  std::shared_ptr<kit::ImageView> headframe_, redstar_, bluestar_, yellowstar_;
};
