#include "core/picture_decoder.h"

#include <turbojpeg.h>

#include <QBuffer>
#include <QImageIOHandler>
#include <QImageReader>
#include <QPainter>
#include <QtEndian>
#include <memory>

namespace core {

bool isTooLarge(QSize size) { return qint64(size.width()) * size.height() > 1 << 26; }

namespace {

/// Where the pixels of a JPEG begin, behind the segments that tell about them.
qsizetype endOfSegments(const QByteArray& data) {
  qsizetype at = 2;
  while (at + 4 <= data.size() && data[at] == '\xff' && data[at + 1] != '\xda')
    at += 2 + qFromBigEndian<quint16>(data.constData() + at + 2);
  return at;
}

/// How much a picture of this size is to shrink; not at all if it is no larger than asked.
QSize sizeNeeded(QSize whole, QSize pixels) {
  const QSize needed = whole.scaled(pixels, Qt::KeepAspectRatioByExpanding);
  return !pixels.isEmpty() && needed.width() < whole.width() ? needed : whole;
}

/// The pixels of a JPEG straight into a picture's own form, shrunk on the way as far as the size needed allows.
/// Null for the few kinds that only the general reader knows.
QImage decodeJpeg(const QByteArray& data, QSize pixels) {
  int width = 0, height = 0, sampling = 0, colors = 0;
  const auto bytes = reinterpret_cast<const uchar*>(data.constData());
  const std::unique_ptr<void, decltype(&tjDestroy)> decoder(tjInitDecompress(), &tjDestroy);
  if (!decoder ||
      tjDecompressHeader3(decoder.get(), bytes, data.size(), &width, &height, &sampling, &colors) != 0 ||
      isTooLarge({width, height}) || colors == TJCS_CMYK || colors == TJCS_YCCK)
    return {};

  const QSize needed = sizeNeeded({width, height}, pixels);
  int part = 8;
  while (part > 1 && (width + part - 1) / part < needed.width()) part /= 2;
  const QSize size((width + part - 1) / part, (height + part - 1) / part);
  QImage image;
  if (!QImageIOHandler::allocateImage(size, QImage::Format_RGB32, &image)) return {};
  const int failed = tjDecompress2(decoder.get(), bytes, data.size(), image.bits(), size.width(),
                                   int(image.bytesPerLine()), size.height(), TJPF_BGRX, TJFLAG_LIMITSCANS);
  if (failed && tjGetErrorCode(decoder.get()) == TJERR_FATAL) return {};
  if (size != needed) image = image.scaled(needed, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  image.setDevicePixelRatio(double(needed.width()) / width);
  return image;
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

kit::Picture decodePicture(const QByteArray& data, QSize pixels) {
  const char* format = formatOf(data);
  if (!format) return {};
  bool mayBeTurned = true;
  if (data.startsWith("\xff\xd8")) {
    const qsizetype start = endOfSegments(data);
    // The decoder takes a JPEG that was cut off for a picture with a grey lower part. Only the mark behind the
    // pixels tells; a thumbnail in one of the segments before them has such a mark too.
    if (data.lastIndexOf("\xff\xd9") < start) return {};
    mayBeTurned = QByteArrayView(data).first(std::min(start, data.size())).contains("Exif");
    if (!mayBeTurned)
      if (const QImage image = decodeJpeg(data, pixels); !image.isNull()) return kit::Picture(image);
  }

  QBuffer buffer;
  buffer.setData(data);
  QImageReader reader(&buffer, format);
  reader.setAutoTransform(true);
  const QSize whole = reader.size();
  if (isTooLarge(whole)) return {};
  const bool isUpright = reader.transformation() == QImageIOHandler::TransformationNone;
  if (isUpright && mayBeTurned && reader.format() == "jpeg")
    if (const QImage image = decodeJpeg(data, pixels); !image.isNull()) return kit::Picture(image);
  if (reader.transformation() & QImageIOHandler::TransformationRotate90) pixels.transpose();
  const QSize needed = sizeNeeded(whole, pixels);
  if (needed != whole) reader.setScaledSize(needed);
  QImage image = reader.read();
  if (image.isNull()) return {};
  image.convertTo(image.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
  image.setDevicePixelRatio(double(needed.width()) / whole.width());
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
