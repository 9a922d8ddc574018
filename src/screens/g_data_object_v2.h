#pragma once

#include <QJsonObject>

#include "kit/view.h"
#include "records/list_row.h"

/// One row of a list: made from its part of a reply, it builds the row's view and says how high it is.
/// Controls on that view outlive neither list nor row when they hold the row weakly.
class GDataObjectV2 : public records::ListRow, public std::enable_shared_from_this<GDataObjectV2> {
 public:
  explicit GDataObjectV2(const QJsonObject& data = {}) : cellData(data) {}

  QJsonObject cellData;
  virtual int getCellHeight() { return 60; }
  virtual std::shared_ptr<kit::View> createCell();

  static std::shared_ptr<kit::View> lineCell2(QRectF);  // a separator, 2 points above the frame given

  double rowHeight() final { return getCellHeight(); }
  std::shared_ptr<kit::View> rowView() final { return createCell(); }
};
