#pragma once

#include <QDateTime>
#include <QGeoCoordinate>
#include <QImage>
#include <QStringList>
#include <QVariantMap>
#include <functional>

namespace kit::album {

/// The user's photographs: the pictures folder of the computer. What is saved goes into a folder in it that has
/// the program's name.
QString folder();
void setFolder(const QString&);

QStringList photographs(int most = 1000);                       // files, the newest first. Slow: for workers
QString newFile(const char* ending = "jpg");                    // for what is taken now
bool save(const QByteArray& file, const char* ending = "jpg");  // slow too
void save(const QImage&, std::function<void(bool)> done = {});  // on a worker; `done` on the main thread

/// What the camera wrote into the file of a photograph. Slow too.
struct Facts {
  QDateTime taken;  // invalid: unknown, as is the place
  QGeoCoordinate place;
  QVariantMap exif;  // texts by the names of the standard, such as "FNumber"
};
Facts facts(const QString& file);

}  // namespace kit::album
