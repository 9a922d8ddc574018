#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// One day of somebody's photographs.
class GMeImageCellData : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  static QJsonArray picturesOf(const QJsonValue& day);

  std::shared_ptr<const QJsonArray> numDic;  // all days of the page, also those that come later
  QString userMeId;                          // whose they are

  int getCellHeight() override;
  std::shared_ptr<kit::View> createCell() override;

 private:
  double addDate(kit::View& row) const;  // answers where the pictures begin
  void addPicture(kit::View& row, int picture, QRectF place);
  void clickMe(int picture) const;
  void clickMore() const;
};
