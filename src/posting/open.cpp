#include "posting/open.h"

#include "core/session_info.h"
#include "posting/unsent.h"
#include "posting/upload_queue_manager.h"
#include "posting/zr_google_map_controller.h"
#include "posting/zr_new_forward_controller.h"
#include "posting/zr_new_share_upload_view_controller.h"
#include "posting/zr_share_set_view_controller.h"
#include "posting/zr_tag_manage_view_controller.h"
#include "posting/zr_upload_view_controller.h"
#include "screens/open.h"
#include "shell/open.h"
#include "voice/voice.h"

namespace posting {

static UploadQueueManager& queue() { return UploadQueueManager::shareQueueManager(); }

void openCompose(const NewPost& post) {
  shell::goAndOutCamera(false);
  screens::push(std::make_shared<ZRNewShareUploadViewController>(post), false);
}
void openUnsent(const QString& picture) {
  if (Unsent::of(session().userID()).picture == picture) return;
  dropUnsent();
  Unsent{.picture = picture}.keep(session().userID());
}
bool hasUnsent() { return !Unsent::of(session().userID()).caption.isEmpty(); }
QString unsentVoice() { return session().userID() + "unsent.aac"; }
void dropUnsent() {
  Unsent().keep(session().userID());
  ZRRecordUtil::deleteRecordFile(unsentVoice());
}

void openTagManager(Tags tags, std::function<void()> closed) {
  screens::push(std::make_shared<ZRTagManageViewController>(tags, std::move(closed)));
}
void openForward(const Forward& post) { screens::push(std::make_shared<ZRNewForwardController>(post)); }
void openLikesSharing() {
  screens::push(std::make_shared<ZRShareSetViewController>(ZRShareSetViewController::Likes));
}
void openCommonSharing() {
  screens::push(std::make_shared<ZRShareSetViewController>(ZRShareSetViewController::Common));
}
void openNearMap(const QString& latitude, const QString& longitude) {
  auto map = std::make_shared<ZRGoogleMapController>();
  if (!latitude.isNull()) {
    map->given = {latitude.toDouble(), longitude.toDouble()};
    map->freshMode = ZRGoogleMapController::Given;
  }
  screens::push(map);
}

// The upload queue

void addQueueData(const QVariantMap& entry) { queue().addQueueData(entry, UploadDataObj::Waiting); }
kit::Listeners<>& uploadsChanged() { return queue().changed; }

/// Of several, the one under way is told of, then the newest that failed.
Uploads uploads() {
  const auto posts = queue().uploadQueue();
  for (const auto& [is, told] : {std::pair(UploadDataObj::Uploading, Uploads::Uploading),
                                 {UploadDataObj::Done, Uploads::Posted},
                                 {UploadDataObj::Failed, Uploads::Failed},
                                 {UploadDataObj::Waiting, Uploads::Waiting}})
    for (auto post = posts.rbegin(); post != posts.rend(); ++post)
      if ((*post)->upState == is) return {told, (*post)->preview};
  return {};
}

void openUploadQueue() {
  screens::silence();
  screens::push(std::make_shared<ZRUploadViewController>());
}

}  // namespace posting
