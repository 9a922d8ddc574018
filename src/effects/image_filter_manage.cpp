#include "effects/image_filter_manage.h"

#include "core/log.h"
#include "core/strings.h"
#include "kit/files.h"

ImageFilterManage& ImageFilterManage::sharedImageFilterManage() {
  static ImageFilterManage only;
  return only;
}

QString ImageFilterManage::imageFilename(const QString& url) const {
  return kit::documentsFolder() + "/filterimage/" + core::MD5Hash(url);
}

void ImageFilterManage::saveImage(const QByteArray& picture, const QString& url) {
  if (!kit::writeFile(imageFilename(url), picture)) core::log("A filter's picture could not be kept");
}
