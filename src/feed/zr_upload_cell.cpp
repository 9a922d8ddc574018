#include "feed/zr_upload_cell.h"

#include "kit/text_table.h"

using kit::Picture;

ZRUploadCell::ZRUploadCell(const Picture& picture, Look look) : ZRView({0, 0, kit::screenWidth, high}) {
  constexpr double margin = 7, side = high - 2 * margin;
  clikeQueueBtn_ = add<kit::Button>(bounds(), [this] {
    if (gotoQueue) gotoQueue();
  });
  clikeQueueBtn_->setBackgroundImage(Picture::named("7queue_imgbg.png"));
  const auto addPicture = [this](QRectF frame, const Picture& shown) {
    return clikeQueueBtn_->add<kit::ImageView>(frame, shown);
  };
  auto icon =
      addPicture({margin, margin, side, side}, picture.isNull() ? Picture::named("frame75-75.png") : picture);
  icon->setRound(5);
  failImg_ = addPicture({margin + side - 8, margin - 8, 16, 16}, Picture::named("upload_fail_ios7.png"));
  right_ = addPicture({299.5, 15, 8.5, 15}, Picture::named("upload_fail_right_ios7.png"));
  successBtn_ = addPicture({width() - 44, 14, 19, 17}, Picture::named("upload_success.png"));
  tipLab_ = clikeQueueBtn_->add<kit::Label>(QRectF(high, 12, 205, 21), "", kit::font(14), kit::look::secondText);
  indicator_ = clikeQueueBtn_->add<kit::Spinner>(QPointF(270, high / 2));
  for (const auto& view : clikeQueueBtn_->subviews()) view->setTouchable(false);
  updateState(look);
}

void ZRUploadCell::updateState(Look look) {
  look_ = look;
  constexpr const char* texts[] = {"TKN_WAIT_QUEUE", "TKN_UPLOADING_NOW", "TKN_COMMENT_UPLOADING",
                                   "TKN_UPLOADFAIL"};
  tipLab_->setText(kit::localized(texts[look]));
  look == Uploading ? indicator_->start() : indicator_->stop();
  const bool leadsOn = look == Waiting || look == Failed;
  clikeQueueBtn_->setTouchable(leadsOn);
  right_->setHidden(!leadsOn);
  failImg_->setHidden(look != Failed);
  successBtn_->setHidden(look != Done);
}
