#pragma once

#include <QByteArray>
#include <QImage>
#include <QSize>
#include <mutex>

/// WebP pictures, from bytes or as a file that is read when it is first asked for. Null: no whole picture.
/// Any thread.
class WebPImage {
 public:
  static QImage loadWebPFromData(const QByteArray&, QSize scaled = {});
  static QImage loadWebPFromFile(const QString& path, QSize scaled = {});
  static QByteArray encodeImage(const QImage&);  // quality 80

  explicit WebPImage(const QString& path) : filePath(path), name(path.section('/', -1)) {}
  const QString filePath, name;
  QImage thumbImage() { return readOnce(thumb_, {50, 50}); }
  QImage fullImage() { return readOnce(full_, {}); }

 private:
  QImage readOnce(QImage&, QSize);
  std::mutex reading_;
  QImage thumb_, full_;
};
