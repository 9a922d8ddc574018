#include "effects/zr_z_file_manage.h"

#include <QDir>
#include <QFile>

#include "core/image_net_manager.h"
#include "core/log.h"
#include "core/strings.h"
#include "effects/image_filter_manage.h"
#include "kit/files.h"
#include "protocol/effects.h"

ZRZFileManage& ZRZFileManage::sharedZFileMaage() {
  static ZRZFileManage only;
  return only;
}

QString ZRZFileManage::zipFilename(const QString& url) const {
  const QString folder = kit::documentsFolder() + "/zipfile";
  return url.isNull() ? folder : folder + '/' + core::MD5Hash(url);
}

QString ZRZFileManage::unZipFilename(const QString& name) const {
  const QString folder = kit::documentsFolder() + "/unzipfile";
  if (name.isNull()) return folder;
  const QString path = QDir::cleanPath(folder + '/' + name);
  return path.startsWith(folder + '/') ? path : QString();
}

bool ZRZFileManage::isExistFile(const QString& path) const { return QFile::exists(path); }

bool ZRZFileManage::saveZfile(const QByteArray& zip, const QString& url, const QString& filterId,
                              const QString& version) {
  const QString file = zipFilename(url), coming = file + ".part";  // its final name says that it is unpacked
  QFile::remove(file);
  const auto unpack = [&] {
    return filterId.isEmpty()
               ? kit::unzip(coming, unZipFilename())
               : ImageFilterManage::sharedImageFilterManage().keepPackage(coming, filterId, version);
  };
  const bool kept = kit::writeFile(coming, zip) && unpack() && QFile::rename(coming, file);
  if (!kept) QFile::remove(coming);
  core::log(QString("package %1: %2").arg(url.section('/', -1), kept ? "unpacked" : "no good"));
  return kept;
}

void ZRZFileManage::serveDownloads() {
  PackageStore store;
  store.isStored = [this](const QString& url) { return isExistFile(zipFilename(url)); };
  store.keepPackage = [this](const QString& url, const QByteArray& zip, const BlurMarketData& package) {
    return saveZfile(zip, url, package.b_id, package.b_version);
  };
  store.keepPicture = [](const QString& url, const QByteArray& picture) {
    ImageFilterManage::sharedImageFilterManage().saveImage(picture, url);
  };
  store.reportPackage = [](const QString& url, const QString& version) {
    ZRJsonCenter::vl_v2_effect_zipdownload(version, url);
  };
  setPackageStore(store);
}
