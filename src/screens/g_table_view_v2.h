#pragma once

#include "screens/extendable_table_view_v3.h"
#include "screens/g_data_object_v2.h"

/// For screens that need no more of their list than taps and pages; the others are its `extendDelegate`.
struct GTableViewDelegate {
  virtual ~GTableViewDelegate() = default;
  virtual void clickCell(const std::shared_ptr<GDataObjectV2>&) {}
  virtual bool reloadTableWithData(const QString& /*contentType*/) { return false; }
  virtual bool loadMoreTableFrom(const QString& /*first*/, const QString& /*number*/,
                                 const QString& /*contentType*/) {
    return false;
  }
};

/// The list most screens use. Rows are gathered in `dataArray` and show after `reloadCell()`.
class GTableViewV2 : public ExtendableTableViewV3 {
 public:
  using ExtendableTableViewV3::ExtendableTableViewV3;

  std::weak_ptr<GTableViewDelegate> tableDelegate;
  std::vector<std::shared_ptr<GDataObjectV2>> dataArray;

  void resetCell() { dataArray.clear(); }
  void appendCell(std::shared_ptr<GDataObjectV2> row) { dataArray.push_back(std::move(row)); }
  void insterToFirstCell(std::shared_ptr<GDataObjectV2> row) {
    dataArray.insert(dataArray.begin(), std::move(row));
  }
  QStringList ids() const;  // the "id" of each row
  bool shows(const QString& id) const;
  int getDataLength() const { return int(dataArray.size()); }
  void reloadCell();

 protected:
  bool askForFirst() override;
  bool askForMore(const QString& first, const QString& number) override;
  void selected(int row) override;
};
