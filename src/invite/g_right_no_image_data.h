#pragma once

#include "screens/g_data_object_v2.h"

/// Says that the user follows nobody yet and offers to find friends, or that they have no fans yet.
class GRightNoImageData : public GDataObjectV2 {
 public:
  explicit GRightNoImageData(bool ofFollows) : ofFollows_(ofFollows) {}

  int getCellHeight() override { return 300; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  const bool ofFollows_;
};
