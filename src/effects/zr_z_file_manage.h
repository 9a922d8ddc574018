#pragma once

#include <QByteArray>
#include <QString>

/// Zip packages that were fetched, each with what it holds unpacked beside it. Any thread.
class ZRZFileManage {
 public:
  static ZRZFileManage& sharedZFileMaage();

  QString zipFilename(const QString& url = {}) const;     // without an address: the folder
  QString unZipFilename(const QString& name = {}) const;  // what packages held; null: a name that leads elsewhere
  bool isExistFile(const QString& path) const;

  /// Keeps and unpacks it; false: it is no good, and counts as never fetched. With a filter's id it is checked to
  /// be one, and goes to the catalogue.
  bool saveZfile(const QByteArray& zip, const QString& url, const QString& filterId = {},
                 const QString& version = {});

  void serveDownloads();  // packages that the picture queue fetches come here

 private:
  ZRZFileManage() = default;
};
