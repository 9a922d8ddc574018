#include "feed/upload_strip.h"

#include "posting/open.h"

namespace feed {

void UploadStrip::show(const kit::Picture& picture, ZRUploadCell::Look look) {
  remove();
  cell_ = page_.add<ZRUploadCell>(picture, look);
  cell_->gotoQueue = posting::openUploadQueue;
  list_.setFrame(place_.adjusted(0, ZRUploadCell::high, 0, 0));
}

void UploadStrip::updateState(ZRUploadCell::Look look) {
  if (cell_) cell_->updateState(look);
}

void UploadStrip::showQueue() {
  const posting::Uploads uploads = posting::uploads();
  if (uploads.count == 0) return remove();
  const bool tellsOfOne = cell_ && cell_->look() == ZRUploadCell::Uploading && posting::isUploadingPic();
  if (!tellsOfOne) show(uploads.newest, uploads.haveFailed ? ZRUploadCell::Failed : ZRUploadCell::Waiting);
}

void UploadStrip::remove() {
  if (!cell_) return;
  std::exchange(cell_, nullptr)->removeFromSuperview();
  list_.setFrame(place_);
}

}  // namespace feed
