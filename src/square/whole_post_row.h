#pragma once

#include "records/place_data_object.h"
#include "screens/g_data_object_v2.h"

/// A photograph of a wall as the whole post, the way the feed shows it.
class WholePostRow : public GDataObjectV2 {
 public:
  WholePostRow(const QJsonObject& post, const std::shared_ptr<ZREventCellDelegate>& wall);

  int getCellHeight() override { return int(post_->getContentHeight()); }
  std::shared_ptr<kit::View> createCell() override;
  void hear(const PostNews&);

 private:
  const std::shared_ptr<PlaceDataObject> post_;
};
