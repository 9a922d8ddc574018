#pragma once

#include <QGeoCoordinate>
#include <QJsonObject>

/// What a pin of the map stands for.
struct ZRCheckinAnnotation {
  enum Kind { Place, Person, Position };

  ZRCheckinAnnotation(const QJsonObject&, Kind);

  Kind locaType;
  QString userID, picID, imageURL;  // null: absent
  QGeoCoordinate coordinate;
  QString title, subtitle;
};
