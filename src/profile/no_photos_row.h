#pragma once

#include "screens/g_data_object_v2.h"

/// Somebody else has no photographs.
class GOtherNoImageData : public GDataObjectV2 {
 public:
  int getCellHeight() override { return 80; }
  std::shared_ptr<kit::View> createCell() override;
};

/// The user has none, or keeps none.
class GmeNoImageData : public GDataObjectV2 {
 public:
  explicit GmeNoImageData(bool isPersonalHome) : isPersonalHome(isPersonalHome) {}
  const bool isPersonalHome;  // says where the camera is
  int getCellHeight() override { return 200; }
  std::shared_ptr<kit::View> createCell() override;
};
