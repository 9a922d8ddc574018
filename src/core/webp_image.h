#pragma once

#include <QByteArray>
#include <QImage>
#include <QSize>

/// WebP pictures. Null: no whole picture. Any thread.
namespace WebPImage {

QImage loadWebPFromData(const QByteArray&, QSize scaled = {});
QImage loadWebPFromFile(const QString& path, QSize scaled = {});
QByteArray encodeImage(const QImage&);  // quality 80

}  // namespace WebPImage
