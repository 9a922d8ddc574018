#pragma once

#include <QHash>
#include <QJsonObject>
#include <mutex>
#include <vector>

#include "effects/image_filter.h"

/// The filter catalogue: those that come with the client, and those of packages that the user took from the
/// market. Any thread; what touches files belongs on workers.
class ImageFilterManage {
 public:
  static ImageFilterManage& sharedImageFilterManage();

  /// What leaves a picture as it is, the user's own in their order while they are valid, then the client's.
  std::vector<ZRImageFilterObj> filters() const;
  std::vector<ZRImageFilterObj> stickers() const;    // packages of them, and of watermarks
  ZRImageFilterObj filter(const QString& id) const;  // one that isn't there changes nothing

  // The user's own
  QStringList ownFilters() const;
  void setOrder(const QStringList& ids);                            // of some or all of them
  bool isCurrent(const QString& id, const QString& version) const;  // the version that is there
  /// Takes a package in, or the newer version of one. All of it is checked before anything changes; false: it is
  /// damaged, or asks for what it must not have.
  bool keepPackage(const QString& zipFile, const QString& id, const QString& version = {});
  void removeFilter(const QString& id);

  // The market
  bool freshFilter(const QString& newVersion = {});  // waits for the server; false: it didn't answer
  std::vector<QJsonObject> market() const;           // as it was last, without what has run out

  QString imageFilename(const QString& url) const;  // where a filter's picture is kept
  void saveImage(const QByteArray& picture, const QString& url);

 private:
  ImageFilterManage() = default;
  std::optional<ZRImageFilterObj> own(const QString& id) const;      // null: its files have gone
  std::vector<ZRImageFilterObj> valid(bool areFilters) const;        // of the user's own
  void addFilterSuccess(const QString& id, const QString& version);  // its files are in place

  mutable std::mutex mutex_;  // held for each change of the user's list too
  mutable QHash<QString, ZRImageFilterObj> read_;
};
