#pragma once

#include <QImage>
#include <QString>
#include <memory>

class BaseViewController;

/// Hears that the user has another picture.
struct ZRAvatarDelegate {
  virtual ~ZRAvatarDelegate() = default;
  virtual void didUploadAvatar(const QImage&) = 0;  // the background of the user's page
  virtual void didUploadIcon(const QImage&) = 0;    // the avatar
};

/// People's own pages.
namespace profile {

/// The home page of a person, known by id or, from a mention, only by name.
void openHomePage(const QString& userId, const QString& userName = {});

// Pages for the centre of the main screens; null: there is none yet, and the user has been told
std::shared_ptr<BaseViewController> makeOwnHomePage(const QString& userId);  // without a top bar of its own
std::shared_ptr<BaseViewController> makeVisitorsPage();
std::shared_ptr<BaseViewController> makeMePage();  // for the older main screens

void openLikedPhotos(const QString& userId);

/// Shows a square picture before it is uploaded. The upload takes it from the upload cache, where it is the
/// newest one.
struct AvatarPreview {
  QImage img;
  int typeImage =
      1;  // 1, 3, 4: an avatar, chosen on the user's page, in the profile or at sign-up; 2: a background
  std::weak_ptr<ZRAvatarDelegate> avatarDelegate;
};
void openAvatarPreview(const AvatarPreview&);

}  // namespace profile
