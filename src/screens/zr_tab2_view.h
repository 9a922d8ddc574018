#pragma once

#include "kit/button.h"

/// The row of choices at the top of most screens: titles, or a picture beside each. One is selected.
class ZRTab2View : public kit::View {
 public:
  struct Item {
    QString title, selectedImage, unselectedImage;  // names of pictures
  };

  explicit ZRTab2View(QRectF frame) : View(frame) {}

  std::function<void(int item)> didSelectItem;
  std::function<void(int item)> doubleClickItem;  // with pictures only

  void loadItems(const QStringList& titles);
  void loadFriendItems(const std::vector<Item>&, int index);
  void setImageWidth(double width, double height, QColor normal, QColor selected);  // before loadFriendItems
  void setBack();                                 // as the side pages have it: no panel, a short line
  int selectedItem() const { return selected_; }  // -1: none yet
  void setSelItem(int);                           // as a tap does
  void tabNameChange(int, const QString&);

  // A red dot on the first item, and one for each title
  void isShowRedIcon(bool);
  bool isRedShow() const { return redShown_; }
  void isShowMarketRedIcon(int item);
  void isHiddenMarketRedIcon(int item);

 private:
  void select(int item);
  void addPanel();

  std::vector<Item> items_;
  std::vector<std::shared_ptr<kit::Button>> btns_;
  double imgWidth_ = 33, imgHeight_ = 35;
  QColor wordColor_, wordColorSel_;
  bool redShown_ = false;
  int selected_ = -1;
};
