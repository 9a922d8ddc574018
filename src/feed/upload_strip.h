#pragma once

#include "feed/zr_upload_cell.h"
#include "kit/scroll_view.h"

namespace feed {

/// How the user's new posts fare, above the list of posts, which makes room for it.
class UploadStrip {
 public:
  UploadStrip(kit::View& page, kit::ScrollView& list) : page_(page), list_(list), place_(list.frame()) {}

  void show(const kit::Picture&, ZRUploadCell::Look);
  void updateState(ZRUploadCell::Look);  // of the strip there is
  void showQueue();                      // whether posts wait, or have failed
  void remove();

 private:
  kit::View& page_;
  kit::ScrollView& list_;
  const QRectF place_;
  std::shared_ptr<ZRUploadCell> cell_;
};

}  // namespace feed
