#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"
#include "posting/draft.h"

/// The place of a new post: where an album's picture was taken or the device is, until the user picks another one
/// or removes it. A place removed once stays away from later posts, until one is picked again.
class PlaceRow : public kit::View {
 public:
  PlaceRow(QPointF at, const QString& exifLat, const QString& exifLon);

  PostPlace place() const;
  std::optional<PostPlace> chosen() const { return isTouched_ ? std::optional(place_) : std::nullopt; }
  void choose(const PostPlace&);
  std::function<void()> on_choose;  // by the user

 protected:
  void didMoveToWindow() override;

 private:
  bool isShown() const;
  void runGetLocationDes(const QString& lat, const QString& lon);
  void lookAround();
  void changeLocation();
  void showLocation();
  void openSheet();
  void removePlace();
  void openChooser();
  void setNewlocation(const QVariantMap& place);

  const QString exifLat_, exifLon_;
  PostPlace place_;
  bool isTouched_ = false;  // by the user
  std::shared_ptr<void> moving_;
  std::shared_ptr<kit::Button> button_;
  std::shared_ptr<kit::ImageView> locbtn_, locbg_;
  std::shared_ptr<kit::Label> loclab_;
};
