#pragma once

#include <QByteArray>
#include <QSize>

#include "kit/picture.h"

namespace core {

/// More than a photograph has; a small file may claim it.
bool isTooLarge(QSize);

/// Reads a JPEG, PNG or GIF just large enough to fill so many pixels; its size in points stays that of the whole
/// one. Null: no picture, only a part of one, or too large. For workers.
kit::Picture decodePicture(const QByteArray&, QSize pixels = {});

QByteArray encodeJpeg(const QImage&, int quality);  // of 100; null: no picture
QByteArray encodePng(const QImage&);

}  // namespace core
