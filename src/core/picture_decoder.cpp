#include "core/picture_decoder.h"

#include <turbojpeg.h>

#include <QBuffer>
#include <QImageIOHandler>
#include <QImageReader>
#include <QPainter>
#include <QtEndian>
#include <memory>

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

/// The pixels of a JPEG straight into a picture's own form, shrunk on the way as far as the size needed allows.
/// Null for the few kinds that only the general reader knows.
QImage decodeJpeg(const QByteArray& data, QSize whole, QSize needed) {
  int width = 0, height = 0, sampling = 0, colors = 0;
  const auto bytes = reinterpret_cast<const uchar*>(data.constData());
  const std::unique_ptr<void, decltype(&tjDestroy)> decoder(tjInitDecompress(), &tjDestroy);
  if (!decoder ||
      tjDecompressHeader3(decoder.get(), bytes, data.size(), &width, &height, &sampling, &colors) != 0 ||
      QSize(width, height) != whole || colors == TJCS_CMYK || colors == TJCS_YCCK)
    return {};

  int part = 8;
  while (part > 1 && (width + part - 1) / part < needed.width()) part /= 2;
  const QSize size((width + part - 1) / part, (height + part - 1) / part);
  QImage image;
  if (!QImageIOHandler::allocateImage(size, QImage::Format_RGB32, &image)) return {};
  const int failed = tjDecompress2(decoder.get(), bytes, data.size(), image.bits(), size.width(),
                                   int(image.bytesPerLine()), size.height(), TJPF_BGRX, TJFLAG_LIMITSCANS);
  if (failed && tjGetErrorCode(decoder.get()) == TJERR_FATAL) return {};
  return size == needed ? image : image.scaled(needed, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

/// Other kinds may name files to read, or have no end.
const char* formatOf(const QByteArray& data) {
  const std::pair<const char*, const char*> formats[] = {
      {"\xff\xd8", "jpeg"}, {"\x89PNG", "png"}, {"GIF8", "gif"}};
  for (const auto& [start, format] : formats)
    if (data.startsWith(start)) return format;
  return nullptr;
}

QByteArray encoded(const QImage& image, const char* format, int quality = -1) {
  QByteArray data;
  QBuffer buffer(&data);
  return image.save(&buffer, format, quality) ? data : QByteArray();
}

}  // namespace

bool isTooLarge(QSize size) { return qint64(size.width()) * size.height() > 1 << 26; }

kit::Picture decodePicture(const QByteArray& data, QSize pixels) {
  const char* format = formatOf(data);
  if (!format || isCutOff(data)) return {};
  QBuffer buffer;
  buffer.setData(data);
  QImageReader reader(&buffer, format);
  reader.setAutoTransform(true);
  const QSize whole = reader.size();
  if (isTooLarge(whole)) return {};
  if (reader.transformation() & QImageIOHandler::TransformationRotate90) pixels.transpose();
  const QSize needed = whole.scaled(pixels, Qt::KeepAspectRatioByExpanding);
  const bool shrinks = !pixels.isEmpty() && needed.width() < whole.width();
  QImage image;
  if (reader.transformation() == QImageIOHandler::TransformationNone && reader.format() == "jpeg")
    image = decodeJpeg(data, whole, shrinks ? needed : whole);
  if (image.isNull()) {
    if (shrinks) reader.setScaledSize(needed);
    image = reader.read();
  }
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
