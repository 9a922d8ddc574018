#include "records/img_data_object.h"

#include "records/fields.h"

namespace {

using Img = ImgDataObject;
constexpr records::Field<Img> fields[] = {
    {"id", &Img::imgId},
    {"name", &Img::imgName},
    {"url", &Img::webURLString},
    {"good_count", &Img::zanNum},
    {"video", &Img::video},
    {"audio_length", &Img::audio_length},
    {"video_length", &Img::video_length},
};

}  // namespace

ImgDataObject::ImgDataObject(const QJsonValue& picture) {
  records::readTexts(*this, picture.toObject(), fields);
  for (const char* key : {"s_thumbnail_url", "thumbnail_url", "target_littleModle_thumbnail_url"}) {
    thumbnailURL = reply::text(picture, key);
    if (!thumbnailURL.isNull()) return;
  }
}

QString badgeOf(const QString& audioLength, const QString& video, const QString& videoLength) {
  if (records::isAboveZero(audioLength)) return "audioIcon.png";
  return records::isAboveZero(videoLength) && !video.isEmpty() ? "videoIcon.png" : "";
}
