#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/zr_controller.h"

/// The picture wall: all photographs of one kind, three in a row.
class ZRVellicWallDetailViewController : public ZRController, public ExtendableTableViewDelegate {
 public:
  ~ZRVellicWallDetailViewController() override;

  QString superType, picSubType;  // what it shows, in the server's words
  QString viewTitle;

 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject& request) override;
  bool dataLoadFinished(const Reply&, const QJsonObject& request) override;

  bool reloadTableWithData(const QString&) override;
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString& contentType) override;

 private:
  void append(const QJsonArray& pictures);
  void showNoData();

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<QJsonArray> allImageData_;  // since it was last refreshed
  QString since_id_string_ = "";
};
