#pragma once

#include <QBuffer>
#include <QDataStream>
#include <QImage>

namespace support {

/// A photograph as a phone files it: taken on 5 November 2013 at 9:05:07, at 30° 15' 0" N, 120° 9' 36" E.
inline QByteArray photographOfAPhone(const QImage& picture) {
  QByteArray facts;
  QDataStream to(&facts, QIODevice::WriteOnly);
  enum Kind : quint16 { Text = 2, Long = 4, Rational = 5 };
  const auto entry = [&](quint16 tag, Kind kind, quint32 count, quint32 value) {
    to << tag << quint16(kind) << count << value;
  };
  constexpr quint32 noMore = 0, north = quint32('N') << 24, east = quint32('E') << 24;
  to.writeRawData("Exif\0\0MM\0*\0\0\0\10", 14);  // offsets count from the first M
  to << quint16(2), entry(0x8769, Long, 1, 38), entry(0x8825, Long, 1, 56), to << noMore;
  to << quint16(1), entry(0x9003, Text, 20, 110), to << noMore;
  to << quint16(4), entry(1, Text, 2, north), entry(2, Rational, 3, 130), entry(3, Text, 2, east);
  entry(4, Rational, 3, 154), to << noMore;
  to.writeRawData("2013:11:05 09:05:07", 20);
  for (const quint32 part : {30, 15, 0, 120, 9, 36}) to << part << quint32(1);

  QBuffer file;
  picture.save(&file, "JPEG", 92);
  QByteArray head;
  QDataStream(&head, QIODevice::WriteOnly) << quint16(0xFFE1) << quint16(facts.size() + 2);
  return QByteArray(file.data()).insert(2, head + facts);
}

}  // namespace support
