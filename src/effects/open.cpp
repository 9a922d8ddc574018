#include "effects/open.h"

#include <QCoreApplication>
#include <QLibrary>

#include "core/log.h"
#include "effects/darkroom.h"
#include "effects/image_filter_manage.h"
#include "effects/zr_z_file_manage.h"
#include "kit/view.h"
#include "screens/open.h"

namespace effects {

static const Darkroom* darkroom() {
  static const Darkroom* const found = [] {
    QLibrary library(QCoreApplication::applicationDirPath() + "/quarvo-darkroom.so");
    const auto* darkroom = reinterpret_cast<const Darkroom*>(library.resolve("darkroom"));
    if (!darkroom) core::log("No effects: " + library.errorString());
    return darkroom;
  }();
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

QImage drawOrnaments(const std::vector<Ornament>&, QSize) { return {}; }
std::shared_ptr<kit::View> makeOrnamentLayer(QRectF frame) { return kit::make<kit::View>(frame); }
void addOrnament(kit::View&, const Ornament&) { screens::notBuiltYet(); }
std::vector<Ornament> ornaments(const kit::View&) { return {}; }
void chooseSticker(std::function<void(const Ornament&)>) { screens::notBuiltYet(); }
void writeLabel(std::function<void(const Ornament&)>) { screens::notBuiltYet(); }

void openEditor(const Edit&) { screens::notBuiltYet(); }
void openClip(const Clip&) { screens::notBuiltYet(); }

void loadFilterData() { ZRZFileManage::sharedZFileMaage().serveDownloads(); }
void freshFilter(const QString&) {}

bool isPackageStored(const QString& url) {
  const ZRZFileManage& packages = ZRZFileManage::sharedZFileMaage();
  return packages.isExistFile(packages.zipFilename(url));
}

}  // namespace effects
