#pragma once

#include <QSize>
#include <QVariantMap>
#include <atomic>
#include <functional>
#include <memory>
#include <vector>

#include "kit/picture.h"

class ImageDownloadItem;

/// Whoever waits for a picture or a package. Held weakly, called on the main thread.
class ImageDownloadDelegate {
 public:
  virtual ~ImageDownloadDelegate() = default;
  virtual void imageDownloadFinish(const kit::Picture&,
                                   const ImageDownloadItem&) = 0;  // a package brings no picture
  virtual void imageDownloadProgress(double /*fraction*/) {}
  virtual void imageDownloadFailed(const ImageDownloadItem&) {}
};

/// A package of the filter market, as far as its download needs it.
struct BlurMarketData {
  QString bigVersion, b_id, b_version;
};

/// One address being fetched for everybody who wants it.
class ImageDownloadItem {
 public:
  enum Kind { Ordinary, Small, Detail, Filter, Package };

  QString imgurl;
  Kind downType = Ordinary;
  bool needProcess = false;
  BlurMarketData blurMarketData;

  double fraction() const { return totalSize > 0 ? getSize / totalSize : 0; }

 private:
  friend class ImageNetManager;
  struct Requester {
    std::weak_ptr<ImageDownloadDelegate> delegate;
    QSize pixels;  // how large it is shown; empty: as it is
  };
  enum State { LookingUp, Waiting, Started, Finishing };

  std::vector<QSize> sizesWanted() const;  // by those who are still there
  void tellProgress(double done, double all);

  bool isWebp1 = false;
  State state = LookingUp;
  int timeCount = -1;  // watchdog ticks since the start
  double totalSize = 0, getSize = 0;
  std::vector<Requester> requesters;
  std::shared_ptr<std::atomic_bool> cancelled = std::make_shared<std::atomic_bool>(false);
};
