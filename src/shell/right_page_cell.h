#pragma once

#include "records/user_data_object.h"
#include "screens/g_data_object_v2.h"

/// A person in the right drawer. A tap opens their home page.
class RightPageCell : public GDataObjectV2 {
 public:
  explicit RightPageCell(const QJsonObject& user) : GDataObjectV2(user), peopleData(user) {}

  const UserDataObject peopleData;
  bool isFirstCell = false;  // has a line above it
  bool isStar = false;       // says who vouches for them, not what they say of themselves
  bool isNewImage = false;   // has a red dot, until it is tapped

  int getCellHeight() override { return 56; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  QString secondLine() const;
};
