#pragma once

#include <QStringList>

#include "posting/open.h"

/// Where a post was made, as the user has chosen it.
struct PostPlace {
  QString locDes;          // shown with the post; empty: nothing is told of where it was made
  QString newLat, newLon;  // null: where the picture was taken, or the device is
  QString poiId;           // null: no place that the network knows
};

/// A post as it was composed.
struct Draft {
  posting::NewPost from;
  QString caption;
  PostPlace place;
  QStringList tags;
  QStringList connectList;  // the outside services that it is shared to

  /// What the upload queue takes. `name` is that of the picture or clip in the upload cache.
  QVariantMap entry(const QString& name) const;
};
