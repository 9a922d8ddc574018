#pragma once

#include "screens/extendable_table_view_v3.h"
#include "screens/tab_page.h"
#include "square/zr_square_all_view.h"

namespace square {

/// The square under its tab: banners, and below them the user's tiles. The tiles kept from last time show at once.
class SquarePage : public screens::TabPage, public flagDeleteButtonHidden {
 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override { return true; }
  void show(const Page&) override;
  virtual std::shared_ptr<kit::View> makeHeader() const;  // above the banners: the way to the search

  void longPressMath(bool badgesAreHidden) override;
  void hiddenBtnClike() override { longPressMath(true); }

  std::shared_ptr<ExtendableTableViewV3> list_;

 private:
  void showBanners(const QJsonArray&);
  void showTiles(const QJsonArray&);

  std::shared_ptr<ZRSquareAllVIew> grid_;
  std::shared_ptr<kit::Button> finish_;
  QJsonArray banners_;
};

}  // namespace square
