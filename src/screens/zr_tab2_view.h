#pragma once

#include "kit/button.h"
#include "kit/image_view.h"

/// The row of choices at the top of most screens: titles, or a picture beside each. One is selected.
class ZRTab2View : public kit::View {
 public:
  struct Item {
    QString title, selectedImage, unselectedImage;  // names of pictures
  };

  explicit ZRTab2View(QRectF frame) : View(frame) {}

  std::function<void(int item)> didSelectItem;
  std::function<void(int item)> doubleClickItem;  // with large pictures only
  bool canClick = true;                           // false: titles can't be chosen

  // One of these, once
  void loadItems(const QStringList& titles);
  void loadFriendItems(const std::vector<Item>&, int index);  // large pictures, on a bar that reaches the top
  void loadItems(const std::vector<Item>&, int index);        // small ones, and a marker under the selected one

  // For large pictures: the first two before they are loaded, the last one after
  void setImageWidth(double width, double height, QColor normal, QColor selected);
  QColor shadColor = kit::rgb(0x292B2D);           // behind the titles
  void leaveRoom(double right) { room_ = right; }  // for a button beside the tabs, before they are loaded
  void setBack();                                  // as the side pages have it: no panel, a short line

  int selectedItem() const { return selected_; }  // -1: none yet
  void setSelItem(int);                           // as a tap does

  // With titles only
  void tabItemChangeByTag(int index) { setSelItem(index); }
  void tabItemNewChangeByTag(int);           // tells also when it is selected already
  void tabItemChangeByTagWithOutFresh(int);  // tells nobody
  void cleanTabView(int);                    // tells nobody, whatever `canClick` says
  void tabNameChange(int, const QString&);

  // A red dot on the first large picture, and one for each title
  void isShowRedIcon(bool);
  bool isRedShow() const { return redShown_; }
  void isShowMarketRedIcon(int item);
  void isHiddenMarketRedIcon(int item);

 private:
  struct Tab {
    Item item;
    QRectF place;
    std::shared_ptr<kit::Button> button;
    std::shared_ptr<kit::ImageView> picture, redIcon;
    std::shared_ptr<kit::Label> caption;
  };

  void addPanel();
  void addTabs(const std::vector<Item>&, int index, const std::function<void(Tab&)>& build);
  void addPicture(Tab&, QRectF picture, QRectF caption, const QFont&);
  void addRedIcon(Tab&, kit::View& over, QRectF);
  void show(int index);
  void tell(int index);
  bool has(int index) const { return index >= 0 && index < int(tabs_.size()); }

  std::vector<Tab> tabs_;
  std::shared_ptr<kit::View> panel_, hairline_, movingImage_;
  double room_ = 0;
  std::vector<double> widths_;  // of the tabs; empty: all the same
  double imgWidth_ = 33, imgHeight_ = 35;
  QColor wordColor_ = kit::rgb(0x999999), wordColorSel_ = Qt::black;
  bool redShown_ = false;
  int selected_ = -1;
};
