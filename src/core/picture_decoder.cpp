#include "core/picture_decoder.h"

#include <QBuffer>
#include <QImageReader>
#include <QPainter>
#include <QtEndian>

namespace core {
namespace {

/// The decoder takes a JPEG that was cut off for a picture with a grey lower part. Only the mark behind the
/// pixels tells; a thumbnail in one of the segments before them has such a mark too.
bool isCutOff(const QByteArray& data) {
  if (!data.startsWith("\xff\xd8")) return false;
  qsizetype at = 2;
  while (at + 4 <= data.size() && data[at] == '\xff' && data[at + 1] != '\xda')
    at += 2 + qFromBigEndian<quint16>(data.constData() + at + 2);
  return data.lastIndexOf("\xff\xd9") < at;
}

QByteArray encoded(const QImage& image, const char* format, int quality = -1) {
  QByteArray data;
  QBuffer buffer(&data);
  return image.save(&buffer, format, quality) ? data : QByteArray();
}

}  // namespace

kit::Picture decodePicture(const QByteArray& data, QSize pixels) {
  if (isCutOff(data)) return {};
  QBuffer buffer;
  buffer.setData(data);
  QImageReader reader(&buffer);
  reader.setAutoTransform(true);
  const QSize whole = reader.size();
  if (reader.transformation() & QImageIOHandler::TransformationRotate90) pixels.transpose();
  const QSize needed = whole.scaled(pixels, Qt::KeepAspectRatioByExpanding);
  const bool shrinks = !pixels.isEmpty() && needed.width() < whole.width();
  if (shrinks) reader.setScaledSize(needed);
  QImage image = reader.read();
  if (image.isNull()) return {};
  image.convertTo(image.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
  if (shrinks) image.setDevicePixelRatio(double(needed.width()) / whole.width());
  return kit::Picture(image);
}

QByteArray encodeJpeg(const QImage& image, int quality) {
  if (image.isNull()) return {};
  QImage opaque(image.size(), QImage::Format_RGB32);
  opaque.fill(Qt::white);
  QPainter painter(&opaque);
  painter.drawImage(opaque.rect(), image);
  painter.end();
  return encoded(opaque, "JPEG", quality);
}

QByteArray encodePng(const QImage& image) { return encoded(image, "PNG"); }

}  // namespace core
