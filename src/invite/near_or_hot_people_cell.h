#pragma once

#include "records/people_data_object.h"
#include "screens/g_data_object_v2.h"

/// Somebody nearby or popular, in their own words. A tap leads to their home page.
class NearOrHotPeopleCell : public GDataObjectV2 {
 public:
  explicit NearOrHotPeopleCell(const QJsonObject& person) : GDataObjectV2(person), peopleData(person) {}
  const PeopleDataObject peopleData;

  int getCellHeight() override { return 52; }
  std::shared_ptr<kit::View> createCell() override;
};
