#include "core/webp_image.h"

#include <webp/decode.h>
#include <webp/encode.h>

#include <QImageIOHandler>

#include "core/picture_decoder.h"
#include "kit/files.h"

static const uint8_t* bytesOf(const QByteArray& data) {
  return reinterpret_cast<const uint8_t*>(data.constData());
}

QImage WebPImage::loadWebPFromData(const QByteArray& data, QSize scaled) {
  WebPDecoderConfig config;
  if (!WebPInitDecoderConfig(&config) ||
      WebPGetFeatures(bytesOf(data), size_t(data.size()), &config.input) != VP8_STATUS_OK)
    return {};
  const QSize whole(config.input.width, config.input.height);
  QImage image;
  if (core::isTooLarge(whole) ||
      !QImageIOHandler::allocateImage(scaled.isEmpty() ? whole : scaled, QImage::Format_RGBA8888, &image))
    return {};
  config.options.use_threads = 1;
  config.options.use_scaling = !scaled.isEmpty();
  config.options.scaled_width = image.width();
  config.options.scaled_height = image.height();
  config.output.colorspace = MODE_RGBA;
  config.output.is_external_memory = 1;
  config.output.u.RGBA = {image.bits(), int(image.bytesPerLine()), size_t(image.sizeInBytes())};
  return WebPDecode(bytesOf(data), size_t(data.size()), &config) == VP8_STATUS_OK ? image : QImage();
}

QImage WebPImage::loadWebPFromFile(const QString& path, QSize scaled) {
  return loadWebPFromData(kit::readFile(path), scaled);
}

QByteArray WebPImage::encodeImage(const QImage& picture) {
  const QImage image =
      picture.scaled(picture.deviceIndependentSize().toSize(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
          .convertToFormat(QImage::Format_RGBA8888);
  uint8_t* encoded = nullptr;
  const size_t size = image.isNull() ? 0
                                     : WebPEncodeRGBA(image.constBits(), image.width(), image.height(),
                                                      int(image.bytesPerLine()), 80, &encoded);
  const QByteArray data(reinterpret_cast<const char*>(encoded), qsizetype(size));
  WebPFree(encoded);
  return data;
}

QImage WebPImage::readOnce(QImage& image, QSize size) {
  const std::lock_guard hold(reading_);
  if (image.isNull()) image = loadWebPFromFile(filePath, size);
  return image;
}
