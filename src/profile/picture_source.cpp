#include "effects/open.h"
#include "kit/camera.h"
#include "kit/picture_picker.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/custom_alert_view.h"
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
  QStringList titles;
  std::vector<std::function<void()>> ways;
  const auto offer = [&](const QString& title, std::function<void()> way) {
    titles << title;
    ways.push_back(std::move(way));
  };
  const auto from = [&](kit::PictureSource where) {
    return [page, where, type = source.typeImage] { pick(page, where, type); };
  };
  if (source.readyMade) offer(kit::localized("TKN_PERSONAL_BACKIMAGE"), settings::openBackgrounds);
  if (kit::camera().isThere()) offer(source.camera, from(kit::PictureSource::Camera));
  offer(source.album, from(kit::PictureSource::Album));

  auto sheet = std::make_shared<CustomActionSheet>(
      source.title, kit::ActionSheet::Buttons{kit::localized("TKN_CANCEL"), {}, titles});
  sheet->on_dismiss = [ways](int button) {
    if (button >= 0 && button < int(ways.size())) ways[size_t(button)]();
  };
  sheet->show();
}

}  // namespace profile
