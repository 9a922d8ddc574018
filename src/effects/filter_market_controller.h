#pragma once

#include "core/image_download.h"
#include "screens/g_table_view_v2.h"
#include "screens/zr_controller.h"

namespace effects {

/// A filter of the market, to be fetched or given away.
class MarketRow : public GDataObjectV2, public ImageDownloadDelegate {
 public:
  using GDataObjectV2::GDataObjectV2;
  int getCellHeight() override { return 76; }
  std::shared_ptr<kit::View> createCell() override;

  void imageDownloadFinish(const kit::Picture&, const ImageDownloadItem&) override { ended(true); }
  void imageDownloadFailed(const ImageDownloadItem&) override { ended(false); }

 private:
  QString id() const;
  QString url() const;
  bool isOwn() const;
  bool isNew() const;
  void tap();
  void fetch();
  void ended(bool good);
  void dress();
  bool isComing_ = false;
  std::weak_ptr<kit::Button> button_;  // on the view built last
};

/// More filters.
class FilterMarketController : public ZRController, public ExtendableTableViewDelegate {
 public:
  bool reloadTableWithData(const QString&) override;

 protected:
  void viewDidLoad() override;

 private:
  void show();
  std::shared_ptr<GTableViewV2> list_;
};

}  // namespace effects
