#include "feed/upload_strip.h"

#include "posting/open.h"

namespace feed {

using posting::Uploads;

UploadStrip::UploadStrip(kit::View& page, kit::ScrollView& list) : page_(page), list_(list), place_(list.frame()) {
  listening_ = posting::uploadsChanged().add([this] { showQueue(); });
  showQueue();
}

void UploadStrip::showQueue() {
  static const std::map<Uploads::State, ZRUploadCell::Look> looks = {{Uploads::Waiting, ZRUploadCell::Waiting},
                                                                     {Uploads::Uploading, ZRUploadCell::Uploading},
                                                                     {Uploads::Posted, ZRUploadCell::Done},
                                                                     {Uploads::Failed, ZRUploadCell::Failed}};
  const Uploads now = posting::uploads();
  const bool isShown = now.state != Uploads::None;
  if (isShown && cell_ && picture_ == now.picture.cacheKey()) return cell_->updateState(looks.at(now.state));
  if (cell_) std::exchange(cell_, nullptr)->removeFromSuperview();
  list_.setFrame(isShown ? place_.adjusted(0, ZRUploadCell::high, 0, 0) : place_);
  if (!isShown) return;
  picture_ = now.picture.cacheKey();
  cell_ = page_.add<ZRUploadCell>(now.picture, looks.at(now.state));
  cell_->gotoQueue = posting::openUploadQueue;
}

}  // namespace feed
