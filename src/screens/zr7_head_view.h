#pragma once

#include "screens/g_image_view.h"

/// A user's avatar with at most one badge. A tap stops what plays and opens the user's home page.
class ZR7HeadView : public kit::View {
 public:
  explicit ZR7HeadView(QRectF frame);

  /// Another user than before starts afresh, without badge, picture or frame. A null text or picture that is
  /// given for the same user leaves what was there; no frame picture hides the frame.
  void setHeadData(const QString& url, const kit::Picture& headframe, const QString& uid);

  /// Flags are texts; "true" and "YES" set them. The organisation's badge wins, then the star's, then the VIP's.
  void setStar(const QString& vip, const QString& is_super_star, const QString& is_organization);

  std::shared_ptr<GImageView> userHead;
  const QString& userId() const { return userId_; }

 private:
  void clickHead();

  QString userId_;
  std::shared_ptr<kit::ImageView> headframe_, redstar_, bluestar_, yellowstar_;
};
