#include <libexif/exif-data.h>

#include <QFile>
#include <memory>

#include "kit/photo_album.h"

namespace kit::album {
namespace {

using Exif = std::unique_ptr<ExifData, decltype(&exif_data_unref)>;

QString text(ExifEntry* entry) {
  char value[1024];
  return QString::fromUtf8(exif_entry_get_value(entry, value, sizeof value)).trimmed();
}

/// Degrees, minutes and seconds, with the letter of the half of the globe that counts below zero.
double degrees(const Exif& data, int tag, int halfTag, char below) {
  constexpr double units[] = {1, 60, 3600};
  ExifEntry* entry = exif_content_get_entry(data->ifd[EXIF_IFD_GPS], ExifTag(tag));
  ExifEntry* half = exif_content_get_entry(data->ifd[EXIF_IFD_GPS], ExifTag(halfTag));
  const bool good = entry && entry->format == EXIF_FORMAT_RATIONAL && entry->components == 3 && entry->size >= 24;
  if (!good || !half || half->size == 0) return qQNaN();
  double sum = 0;
  for (int i = 0; i < 3; ++i) {
    const ExifRational part = exif_get_rational(entry->data + 8 * i, exif_data_get_byte_order(data.get()));
    if (part.denominator == 0 && part.numerator != 0) return qQNaN();
    if (part.denominator != 0) sum += part.numerator / double(part.denominator) / units[i];
  }
  return half->data[0] == below ? -sum : sum;
}

QGeoCoordinate place(const Exif& data) {
  const QGeoCoordinate place(degrees(data, EXIF_TAG_GPS_LATITUDE, EXIF_TAG_GPS_LATITUDE_REF, 'S'),
                             degrees(data, EXIF_TAG_GPS_LONGITUDE, EXIF_TAG_GPS_LONGITUDE_REF, 'W'));
  const bool nowhere = place.latitude() == 0 && place.longitude() == 0;  // written without a fix
  return nowhere ? QGeoCoordinate() : place;
}

void collect(ExifEntry* entry, void* into) {
  const char* name = exif_tag_get_name_in_ifd(entry->tag, EXIF_IFD_EXIF);
  const bool plain = entry->format != EXIF_FORMAT_UNDEFINED;  // the others are for programs
  if (name && plain) static_cast<QVariantMap*>(into)->insert(name, text(entry));
}

}  // namespace

Facts facts(const QString& file) {
  const Exif data(exif_data_new_from_file(QFile::encodeName(file).constData()), exif_data_unref);
  if (!data) return {};
  Facts facts;
  exif_content_foreach_entry(data->ifd[EXIF_IFD_EXIF], collect, &facts.exif);
  facts.taken = QDateTime::fromString(facts.exif["DateTimeOriginal"].toString(), "yyyy:MM:dd HH:mm:ss");
  facts.place = place(data);
  return facts;
}

}  // namespace kit::album
