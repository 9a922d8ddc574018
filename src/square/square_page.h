#pragma once

#include "feed/tab_page.h"
#include "screens/extendable_table_view_v3.h"
#include "square/zr_square_all_view.h"

namespace feed {
class BannerCarousel;
}

namespace square {

/// The square under its tab: banners, and below them the user's tiles. The tiles kept from last time show at once.
class SquarePage : public feed::TabPage, public ExtendableTableViewDelegate, public flagDeleteButtonHidden {
 public:
  void refreshPage() override;

 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject& request) override;
  bool dataLoadFinished(const Reply&, const QJsonObject& request) override;

  bool reloadTableWithData(const QString&) override;
  void longPressMath(bool badgesAreHidden) override;
  void hiddenBtnClike() override { longPressMath(true); }

 private:
  void showBanners(const QJsonArray&);
  void showTiles(const QJsonArray&);

  std::shared_ptr<ExtendableTableViewV3> list_;
  std::shared_ptr<ZRSquareAllVIew> grid_;
  std::shared_ptr<kit::Button> finish_;
  QJsonArray banners_;
};

}  // namespace square
