#pragma once

#include "kit/button.h"

/// A row of tabs of equal width, one of them selected: titles on pictures, or pictures with a marker under the
/// selected one.
class ZRTabView : public kit::View {
 public:
  struct Item {
    QString title, image, imageSel;  // names of pictures
  };

  explicit ZRTabView(QRectF frame) : View(frame) {}

  std::function<void(int tab)> didSelectItem;
  double itemFontSize = 14;
  QColor wordColorSel = Qt::white, wordColor = Qt::black;
  bool canClick = true;  // false: only cleanTabView still moves the selection

  void loadItems(const std::vector<Item>&, int index = 0);
  void loadOnlyImageItems(const std::vector<Item>&, int index = 0);
  int selectedItem() const { return selected_; }  // -1: none yet

  void tabItemChangeByTag(int);              // as a tap does
  void tabItemNewChangeByTag(int);           // tells also when it is selected already
  void tabItemChangeByTagWithOutFresh(int);  // tells nobody
  void cleanTabView(int);                    // tells nobody
  void tabNameChange(int, const QString&);

 private:
  void addTabs();
  void addPicture(const Item&, QRectF);
  void select(int index, bool animated);
  void choose(int index, bool animated);
  void tell(int index, bool animated);

  std::vector<Item> items_;
  std::vector<std::shared_ptr<kit::Button>> btns_;
  std::shared_ptr<kit::View> movingImage_;
  bool bolImageOnly_ = false;
  int selected_ = -1;
};
