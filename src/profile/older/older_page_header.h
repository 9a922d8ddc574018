#pragma once

#include "kit/forward.h"
#include "kit/label.h"
#include "profile/user_summary.h"

class GImageView;

/// The top of a person's older page. What it says of visitors makes it higher.
class OlderPageHeader : public kit::View {
 public:
  enum Button { Background, Avatar, Follow, About, Follows, Fans, Liked, Kept, Layout };
  OlderPageHeader();

  std::function<void(Button)> on_tap;

  void show(const UserSummary&, bool isOwn);
  void showVisitors(std::shared_ptr<kit::View> strip);  // null: none
  void showBigPictures(bool);                           // which layout the button is on
  void setAvatar(const kit::Picture&);
  void setBackground(const kit::Picture&);
  void pull(double offset);  // the background follows more slowly

 private:
  void buildUser();
  void buildCounts();
  void buildFoot();
  std::shared_ptr<kit::Button> button(QRectF, Button);

  std::shared_ptr<GImageView> backGroundImage_, userImage_;
  std::shared_ptr<kit::ImageView> vip_, relation_;
  std::shared_ptr<kit::Button> followbtn_, aboutButton_, modelButton_;
  std::shared_ptr<kit::Label> aboutLabel_, numLabelPic_, loveNumLabel_;
  std::vector<std::shared_ptr<kit::Label>> numbers_;
  std::shared_ptr<kit::View> foot_, visitors_, services_;
};
