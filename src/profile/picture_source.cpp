#include "effects/open.h"
#include "kit/camera.h"
#include "kit/picture_picker.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/questions.h"
#include "screens/zr_controller.h"
#include "settings/open.h"

namespace profile {

static void pick(const std::shared_ptr<ZRController>& page, kit::PictureSource from, int typeImage) {
  const auto crop = [typeImage, delegate = std::weak_ptr(std::dynamic_pointer_cast<ZRAvatarDelegate>(page))](
                        const QImage& picture) {
    if (!picture.isNull())
      effects::openClip({.originImage = picture, .typeBack = typeImage, .delegateOther = delegate});
  };
  kit::pickPicture(*page, from, crop);
}

void choosePicture(const std::shared_ptr<ZRController>& page, const PictureSource& source) {
  std::vector<screens::Choice> ways;
  const auto from = [&](kit::PictureSource where) {
    return [page, where, type = source.typeImage] { pick(page, where, type); };
  };
  if (source.readyMade) ways.push_back({kit::localized("TKN_PERSONAL_BACKIMAGE"), settings::openBackgrounds});
  if (kit::camera().isThere()) ways.push_back({source.camera, from(kit::PictureSource::Camera)});
  ways.push_back({source.album, from(kit::PictureSource::Album)});
  screens::choose(source.title, ways);
}

}  // namespace profile
