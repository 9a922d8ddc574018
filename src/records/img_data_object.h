#pragma once

#include <QJsonValue>
#include <QString>

/// One square picture of a grid: a post, or a web page when there is no `imgId`.
struct ImgDataObject {
  ImgDataObject() = default;
  explicit ImgDataObject(const QJsonValue&);
  QString badge() const;  // the picture that says it comes with a voice note, or a film; empty: neither

  QString thumbnailURL;
  QString imgId;  // of the post
  QString imgName;
  QString webURLString;
  QString zanNum;
  QString audio_length;  // seconds, as are video's
  QString video_length;
  QString video;
};
