#pragma once

#include <QByteArray>
#include <QSize>

#include "kit/picture.h"

namespace core {

/// Reads a picture just large enough to fill so many pixels; its size in points stays that of the whole one.
/// Null: no picture, or only a part of one. For workers.
kit::Picture decodePicture(const QByteArray&, QSize pixels = {});

QByteArray encodeJpeg(const QImage&, int quality);  // of 100; null: no picture
QByteArray encodePng(const QImage&);

}  // namespace core
