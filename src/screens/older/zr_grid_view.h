#pragma once

#include "kit/scroll_view.h"

/// Square thumbnails, three or four in a row.
class ZRGridView : public kit::View {
 public:
  explicit ZRGridView(QRectF frame);

  std::function<void(int item)> itemCicked;

  void setupViewWithData(const QStringList& urls) { layOut(urls, 3); }  // no addresses: nothing changes
  void reloadViewWithData(const QStringList& urls) { layOut(urls, 4); }
  void showTop();
  void setScrollEnable(bool);
  const QStringList& getItems() const { return items_; }
  double contentHeight() const { return contentHeight_; }

 private:
  void layOut(const QStringList& urls, int columns);

  std::shared_ptr<kit::ScrollView> mainSCV_;
  QStringList items_;
  double contentHeight_ = 0;
};
