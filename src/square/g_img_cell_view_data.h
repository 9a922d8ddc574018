#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// Square pictures side by side. The row of every wall; others lay them out in their own way.
class GImgCellViewData : public GDataObjectV2 {
 public:
  struct Shape {
    int perRow = 3;
    double side = 98;
    QPointF first{7, 7};
    double step = 105;
    int height = 105;
  };
  GImgCellViewData() = default;

  const Shape shape;
  QJsonArray dataArray;                            // the pictures of this row
  std::shared_ptr<const QJsonArray> allDataArray;  // all of the screen, also those that come later

  int getCellHeight() override { return shape.height; }
  std::shared_ptr<kit::View> createCell() override;
  bool changeSubView(kit::View& content) override;
  void clickMe(int picture) const;

 protected:
  explicit GImgCellViewData(const Shape& shape) : shape(shape) {}
};

/// On the pages of topics.
class SpaecialADCell : public GImgCellViewData {
 public:
  SpaecialADCell() : GImgCellViewData({.first = {7, 6}, .step = 104, .height = 104}) {}
};

/// On people's own pages.
class GPersonalCell : public GImgCellViewData {
 public:
  GPersonalCell() : GImgCellViewData({.perRow = 4, .side = 75, .first = {4, 4}, .step = 79, .height = 80}) {}
};

/// Cuts pictures into rows. `all` are those of the screen, which a tap pages through.
template <class Row>
std::vector<std::shared_ptr<GDataObjectV2>> cutIntoRows(const QJsonArray& pictures,
                                                        const std::shared_ptr<const QJsonArray>& all) {
  std::vector<std::shared_ptr<GDataObjectV2>> rows;
  std::shared_ptr<Row> row;
  for (const QJsonValue picture : pictures) {
    if (!row || row->dataArray.size() == row->shape.perRow) {
      row = std::make_shared<Row>();
      row->allDataArray = all;
      rows.push_back(row);
    }
    row->dataArray.append(picture);
  }
  return rows;
}
