#include "effects/open.h"

#include "effects/zr_z_file_manage.h"

namespace effects {

void loadFilterData() { ZRZFileManage::sharedZFileMaage().serveDownloads(); }
void freshFilter(const QString&) {}

bool isPackageStored(const QString& url) {
  const ZRZFileManage& packages = ZRZFileManage::sharedZFileMaage();
  return packages.isExistFile(packages.zipFilename(url));
}

}  // namespace effects
