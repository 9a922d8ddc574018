#include "square/whole_post_row.h"

#include "core/reply.h"
#include "feed/open.h"
#include "records/news.h"

WholePostRow::WholePostRow(const QJsonObject& post) : post_(std::make_shared<PlaceDataObject>(post)) {
  post_->getContentHeight();
}

ListRows WholePostRow::makeAll(const QJsonArray& posts) {
  ListRows rows;
  for (const QJsonValue post : posts)
    if (!reply::text(post, "id").isEmpty()) rows.push_back(std::make_shared<WholePostRow>(post.toObject()));
  return rows;
}

void WholePostRow::setWall(const std::shared_ptr<ZREventCellDelegate>& wall) {
  post_->cell_parent = wall;
  post_->takeOverVoice();
}

std::shared_ptr<kit::View> WholePostRow::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const auto header = feed::makePostHeader(post_), post = post_->createEventCell();
  row->addSubview(header);
  post->setFrame(post->bounds().translated(0, header->height()));
  row->addSubview(post);
  return row;
}

void WholePostRow::hear(const PostNews& news) {
  if (!post_->take(news)) return;
  post_->getCellHeight();
  hasChanged = true;
}
