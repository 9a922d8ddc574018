#pragma once

#include <QStringList>
#include <vector>

#include "effects/image_filter.h"

/// The filter catalogue: those that come with the client, and those of packages. Any thread.
class ImageFilterManage {
 public:
  static ImageFilterManage& sharedImageFilterManage();

  std::vector<ZRImageFilterObj> filters() const;
  ZRImageFilterObj filter(const QString& id) const;  // one that isn't there changes nothing

 private:
  ImageFilterManage() = default;
};
