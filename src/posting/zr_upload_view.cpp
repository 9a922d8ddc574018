#include "posting/zr_upload_view.h"

#include "kit/text_table.h"

ZRUploadView::ZRUploadView(const UploadDataObj& post, std::function<void()> uploadOneImg,
                           std::function<void()> delTask)
    : View({0, 0, kit::screenWidth, high}) {
  const kit::Picture preview = post.preview.isNull() ? kit::Picture::named("frame75-75.png") : post.preview;
  auto picture = add<kit::ImageView>(QRectF(10, 10, 50, 50), preview);
  picture->setRound(5);
  resultLable_ = add<kit::Label>(QRectF(75, 25, 140, 20), "", kit::font(16), kit::look::secondText);
  if (!post.why.isEmpty()) {
    resultLable_->setFrame({75, 8, 140, 20});
    add<kit::Label>(QRectF(75, 29, 140, 32), post.why, kit::font(12), kit::look::alarm)->setLines(2);
  }
  uploadBtn_ = addButton(239, "upload_up_ios7.png", std::move(uploadOneImg));
  delBtn_ = addButton(284, "upload_cancel_ios7.png", std::move(delTask));
  activityView_ = add<kit::Spinner>(QPointF(270, high / 2));
  add<kit::ImageView>(QRectF(0, high - 1, width(), 2), kit::Picture::named("queue_line.png").stretchable(2, 1));
  setState(post.upState);
}

std::shared_ptr<kit::Button> ZRUploadView::addButton(double centre, const char* picture,
                                                     std::function<void()> tapped) {
  auto button = add<kit::Button>(QRectF(centre - 22, high / 2 - 22, 44, 44), std::move(tapped));
  button->setImage(kit::Picture::named(picture));
  return button;
}

void ZRUploadView::setState(UploadDataObj::State state) {
  constexpr const char* texts[] = {"TKN_FAIL_UPLOAD", "TKN_WAITFOR_UPLOAD", "TKN_UPLOADING_NOW",
                                   "TKN_SUCCESS_UPLOAD"};
  resultLable_->setText(kit::localized(texts[state]));
  delBtn_->setHidden(state >= UploadDataObj::Uploading);
  uploadBtn_->setHidden(state != UploadDataObj::Failed);
  state == UploadDataObj::Uploading ? activityView_->start() : activityView_->stop();
}
