#pragma once

#include <QString>
#include <memory>

class ZRController;

namespace profile {

/// Asks where a new picture of the user shall come from, and leads from there through the crop to its upload.
struct PictureSource {
  QString title, camera, album;
  int typeImage = 1;       // see `AvatarPreview`
  bool readyMade = false;  // there are some to choose from
};
void choosePicture(const std::shared_ptr<ZRController>& page, const PictureSource&);  // a ZRAvatarDelegate

}  // namespace profile
