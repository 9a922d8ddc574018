#include "posting/zr_upload_view_controller.h"

#include "kit/text_table.h"
#include "posting/upload_queue_manager.h"
#include "posting/zr_upload_view.h"
#include "screens/empty_state.h"

using kit::localized;

static UploadQueueManager& queue() { return UploadQueueManager::shareQueueManager(); }

ZRUploadViewController::~ZRUploadViewController() {
  listening_ = nullptr;
  queue().checkSuccTaskDel();
}

void ZRUploadViewController::viewDidLoad() {
  SetVersion7BgColor();
  scrollV_ = view()->add<kit::ScrollView>(belowBar());
  scrollV_->setBounces(true);
  listening_ = queue().changed.add([this] { showQueue(); });
  initBasicTitle(localized("TKN_UPLOAD_TITLE"));
  initLeftButton();
  showQueue();
}

void ZRUploadViewController::rightClick() { queue().statrAllTask(); }

void ZRUploadViewController::showQueue() {
  scrollV_->removeAllSubviews();
  const auto& posts = queue().uploadQueue();
  scrollV_->setContentSize({kit::screenWidth, double(posts.size()) * ZRUploadView::high});
  getRightBtnOnlyWithTitle(localized("TKN_DOWNALL_TITLE"))->setHidden(posts.empty());
  if (posts.empty()) return showEmpty();
  double top = 0;
  for (auto post = posts.rbegin(); post != posts.rend(); ++post, top += ZRUploadView::high)
    scrollV_
        ->add<ZRUploadView>(
            **post, [post = *post] { queue().startOneTask(post); }, [post = *post] { queue().deleteTask(post); })
        ->setFrame({0, top, kit::screenWidth, ZRUploadView::high});
}

void ZRUploadViewController::showEmpty() {
  scrollV_->addSubview(screens::makeEmptyState("queue_null_ios7.png", localized("TKN_QUEUE_NUL")));
}
