#include "core/image_download.h"

#include <algorithm>

std::vector<QSize> ImageDownloadItem::sizesWanted() const {
  std::vector<QSize> sizes;
  for (const Requester& requester : requesters)
    if (!requester.delegate.expired() && std::find(sizes.begin(), sizes.end(), requester.pixels) == sizes.end())
      sizes.push_back(requester.pixels);
  return sizes;
}

void ImageDownloadItem::tellProgress(double done, double all) {
  getSize = done;
  totalSize = all;
  const auto told = requesters;  // they may ask for more meanwhile
  for (const Requester& requester : told)
    if (const auto delegate = requester.delegate.lock()) delegate->imageDownloadProgress(fraction());
}
