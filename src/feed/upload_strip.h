#pragma once

#include "feed/zr_upload_cell.h"
#include "kit/scroll_view.h"

namespace feed {

/// How the user's new posts fare, above the list of posts, which makes room for it.
class UploadStrip {
 public:
  UploadStrip(kit::View& page, kit::ScrollView& list);

 private:
  void showQueue();

  kit::View& page_;
  kit::ScrollView& list_;
  const QRectF place_;
  std::shared_ptr<ZRUploadCell> cell_;
  qint64 picture_ = 0;  // that it shows
  std::shared_ptr<void> listening_;
};

}  // namespace feed
