#pragma once

#include <QImage>
#include <QString>
#include <memory>

class BaseViewController;
class ZRController;

/// The page that lets the user choose another picture. It is returned to once that is done.
struct ZRAvatarDelegate {
  virtual ~ZRAvatarDelegate() = default;
  virtual QString uploadSession() const { return {}; }  // of somebody who isn't signed in yet; else the user's
  virtual void didUploadIcon(const QImage&) {}          // the avatar
  virtual void didUploadAvatar(const QImage&) {}        // the background of the user's page, as its upload begins
};

/// People's own pages.
namespace profile {

/// The home page of a person, known by id or, from a mention, only by name.
void openHomePage(const QString& userId, const QString& userName = {});

// Pages for the centre of the main screens; null: there is none yet, and the user has been told
std::shared_ptr<BaseViewController> makeOwnHomePage(const QString& userId);  // without a top bar of its own
std::shared_ptr<BaseViewController> makeVisitorsPage();

void openLikedPhotos(const QString& userId);
void openEditor();  // where the user changes what they tell of themselves

/// Shows a square picture before it is uploaded, and goes back to the delegate's page once it is.
struct AvatarPreview {
  QImage img;
  QString upload;  // its number in the upload cache, which it leaves with the preview
  int typeImage =
      1;  // 1, 3, 4: an avatar, chosen on the user's page, in the profile or at sign-up; 2: a background
  std::weak_ptr<ZRAvatarDelegate> avatarDelegate;
};
void openAvatarPreview(const AvatarPreview&);

/// Asks where a new picture of the user shall come from, and leads from there through the crop to its upload.
struct PictureSource {
  QString title, camera, album;
  int typeImage = 1;       // see `AvatarPreview`
  bool readyMade = false;  // there are some to choose from
};
void choosePicture(const std::shared_ptr<ZRController>& page, const PictureSource&);  // a ZRAvatarDelegate

}  // namespace profile
