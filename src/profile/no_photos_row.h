#pragma once

#include "core/cached_lists.h"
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
  explicit GmeNoImageData(bool isPersonalHome, const char* otherwise = "TKN_NO_FAVIROT")
      : isPersonalHome(isPersonalHome), otherwise_(otherwise) {}
  const bool isPersonalHome;  // says where the camera is
  int getCellHeight() override { return 200; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  const char* const otherwise_;
};

/// What others take photographs of: the interests that the server names, each leading to its people.
class InterestsRow : public GDataObjectV2 {
 public:
  int getCellHeight() override;
  std::shared_ptr<kit::View> createCell() override;

 private:
  const QJsonArray interests_ = QJsonArray::fromVariantList(lists::read(lists::interests).toList());
};
