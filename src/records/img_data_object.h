#pragma once

#include <QJsonValue>
#include <QString>

/// The picture that says a post comes with a voice note, or a film; empty: neither.
QString badgeOf(const QString& audioLength, const QString& video, const QString& videoLength);

/// One square picture of a grid: a post, or a web page when there is no `imgId`.
struct ImgDataObject {
  ImgDataObject() = default;
  explicit ImgDataObject(const QJsonValue&);
  QString badge() const { return badgeOf(audio_length, video, video_length); }

  QString thumbnailURL;
  QString imgId;  // of the post
  QString imgName;
  QString webURLString;
  QString zanNum;
  QString audio_length;  // seconds, as are video's
  QString video_length;
  QString video;
};
