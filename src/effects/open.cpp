#include "effects/open.h"

#include "core/account.h"
#include "effects/darkroom.h"
#include "effects/editor_controller.h"
#include "effects/image_filter_manage.h"
#include "effects/ornament_layer.h"
#include "effects/zr_clip_image_controller.h"
#include "effects/zr_z_file_manage.h"
#include "kit/part.h"
#include "kit/text_table.h"
#include "screens/open.h"

namespace effects {

static const Darkroom* darkroom() {
  static const auto* const found = static_cast<const Darkroom*>(kit::part("quarvo-darkroom", "darkroom"));
  return found;
}

QImage apply(const Recipe& recipe, const QImage& picture) {
  return darkroom() ? darkroom()->develop(recipe, picture) : picture;
}

std::vector<ZRImageFilterObj> filters() { return ImageFilterManage::sharedImageFilterManage().filters(); }

QString filterName(const QString& id) {
  for (const ZRImageFilterObj& filter : filters())
    if (filter.id == id) return filter.name;
  return {};
}

QStringList ownWatermarks() {
  QStringList all;
  for (const ZRImageFilterObj& package : ImageFilterManage::sharedImageFilterManage().stickers())
    all << package.watermarks;
  return all;
}

std::shared_ptr<kit::View> makeOrnamentLayer(QRectF frame, std::function<void()> changed) {
  return kit::make<OrnamentLayer>(frame, std::move(changed));
}
void setOrnaments(kit::View& layer, const std::vector<Ornament>& all) {
  static_cast<OrnamentLayer&>(layer).setOrnaments(all);
}
std::vector<Ornament> ornaments(const kit::View& layer) {
  return static_cast<const OrnamentLayer&>(layer).ornaments();
}

void letGo(kit::View& layer) { static_cast<OrnamentLayer&>(layer).choose(nullptr); }

std::shared_ptr<kit::View> makeCutter(QRectF frame, QSize picture, const Cut& first,
                                      std::function<void(const Cut&)> changed, std::function<void()> held) {
  const auto grip = kit::make<Grip>(frame);
  grip->on_grasp = std::move(held);
  grip->on_change = [picture, side = frame.width(), cut = first,
                     changed = std::move(changed)](const Grip::Change& change) mutable {
    cut = moved(cut, picture, change.by / side, change.scale);
    changed(cut);
  };
  return grip;
}

/// A file that can't be read comes as no picture.
static bool isPicture(const QImage& picture) {
  if (picture.isNull()) screens::showToast(kit::localized("TKN_EDIT_FAILED"));
  return !picture.isNull();
}

void openEditor(const Edit& edit) {
  if (isPicture(edit.picture)) screens::push(std::make_shared<EditorController>(edit));
}
void openClip(const Clip& clip) {
  if (isPicture(clip.originImage)) screens::push(std::make_shared<ZRClipImageController>(clip), false);
}

void loadFilterData() { ZRZFileManage::sharedZFileMaage().serveDownloads(); }
void freshFilter(const QString& newVersion) {
  account::work([newVersion] { return ImageFilterManage::sharedImageFilterManage().freshFilter(newVersion); },
                [](bool) {});
}

bool isPackageStored(const QString& url) {
  const ZRZFileManage& packages = ZRZFileManage::sharedZFileMaage();
  return packages.isExistFile(packages.zipFilename(url));
}

}  // namespace effects
