#pragma once

#include <QByteArray>
#include <QString>

/// The catalogue of filters. Any thread.
class ImageFilterManage {
 public:
  static ImageFilterManage& sharedImageFilterManage();

  QString imageFilename(const QString& url) const;  // where a filter's picture is kept
  void saveImage(const QByteArray& picture, const QString& url);

 private:
  ImageFilterManage() = default;
};
