#pragma once

#include "records/place_data_object.h"
#include "screens/g_data_object_v2.h"
#include "screens/list_delegate.h"

/// A photograph of a wall as the whole post, the way the feed shows it. Its texts are laid out when it is made,
/// which takes a while: do that on a worker.
class WholePostRow : public GDataObjectV2 {
 public:
  explicit WholePostRow(const QJsonObject& post);
  static ListRows makeAll(const QJsonArray& posts);

  const QString& id() const { return post_->_placeId; }
  void setWall(const std::shared_ptr<ZREventCellDelegate>&);  // main thread
  int getCellHeight() override { return int(post_->getContentHeight()); }
  std::shared_ptr<kit::View> createCell() override;
  void hear(const PostNews&);

 private:
  const std::shared_ptr<PlaceDataObject> post_;
};
