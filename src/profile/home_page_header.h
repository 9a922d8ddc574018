#pragma once

#include "kit/forward.h"
#include "kit/label.h"
#include "profile/user_summary.h"

class GImageView;

/// White letters that can be read on any photograph.
class GlowLabel : public kit::Label {
 public:
  GlowLabel(QRectF frame, double size, const QFont&, Qt::Alignment);
};

/// The top of a person's page, over their background picture. It scrolls with whichever list is shown below it.
class HomePageHeader : public kit::View {
 public:
  enum Button { Background, Avatar, Follows, Fans, Settings, Invite, Message, Follow };
  /// `top` is how much lies above the avatar's place. Only the own page can show what its owner keeps.
  HomePageHeader(double top, bool isOwn);

  std::function<void(Button)> on_tap;
  std::function<void(int layout)> on_layout;

  void show(const UserSummary&, bool isOwn);
  void showStoredPictures();  // of the signed-in user, until the server has answered
  void setAvatar(const kit::Picture&);
  void setBackground(const kit::Picture&);
  void showLayout(int);
  void showNumber(const QString&);  // of photographs; null: none

 private:
  void buildUser();
  void buildCounts();
  void buildActions();
  void buildLayouts(int count);
  std::shared_ptr<kit::Button> button(QRectF, Button, const char* picture = nullptr);
  void showAbout(const QString&, const QString& place);
  void showServices(const QJsonObject& connection_info);
  void showPictures(const UserSummary&, bool isOwn);

  const double top_;
  std::shared_ptr<GImageView> backGroundImage_, userImage_;
  std::shared_ptr<kit::ImageView> star_, lineView_, goodPic_;
  std::shared_ptr<GlowLabel> aboutLabel_, locationLabel_, followLabel_, fansLabel_;
  std::shared_ptr<kit::Button> followLabelButton_, fansLabelButton_, setButton_, inviteButton_, messageButton_,
      addFollowButton_;
  std::shared_ptr<kit::Label> goodNumLabel_, photoNum_;
  std::shared_ptr<View> services_;
  std::vector<std::shared_ptr<kit::ImageView>> layouts_;
};
