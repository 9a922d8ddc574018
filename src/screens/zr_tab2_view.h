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
  std::function<void(int item)> doubleClickItem;  // with pictures only
  bool canClick = true;                           // false: titles ignore taps

  // One of these, once
  void loadItems(const QStringList& titles);
  void loadFriendItems(const std::vector<Item>&, int index);  // large pictures, on a bar that reaches the top
  void loadItems(const std::vector<Item>&, int index);  // small pictures, and a marker under the selected one

  void setImageWidth(double width, double height, QColor normal, QColor selected);  // before loadFriendItems
  QColor shadColor = kit::rgb(0x292B2D);  // behind its titles; before, too
  void setBack();                         // as the side pages have it: no panel, a short line

  int selectedItem() const { return selected_; }  // -1: none yet
  void setSelItem(int);                           // as a tap does

  // With titles only
  void tabItemChangeByTag(int);              // as a tap does
  void tabItemNewChangeByTag(int);           // tells also when it is selected already
  void tabItemChangeByTagWithOutFresh(int);  // tells nobody
  void cleanTabView(int);                    // tells nobody, also while taps are ignored
  void tabNameChange(int, const QString&);

  // A red dot on the first item with a picture, and one for each title
  void isShowRedIcon(bool);
  bool isRedShow() const { return redShown_; }
  void isShowMarketRedIcon(int item);
  void isHiddenMarketRedIcon(int item);

 private:
  struct Tab {
    Item item;
    std::shared_ptr<kit::Button> button;
    std::shared_ptr<kit::ImageView> picture, redIcon;
    std::shared_ptr<kit::Label> caption;
  };
  enum class Layout { Titles, Friends, Icons };

  void addPanel();
  void addTabs(Layout, const std::vector<Item>&, int index);
  void addTitle(Tab&, QRectF);
  void addFriend(Tab&, QRectF);
  void addIcon(Tab&, QRectF);
  void choose(int);
  void select(int, bool animated);
  void tell(int);

  Layout layout_ = Layout::Titles;
  std::vector<Tab> tabs_;
  std::shared_ptr<kit::View> panel_, hairline_, movingImage_;
  double imgWidth_ = 33, imgHeight_ = 35;
  QColor wordColor_ = kit::rgb(0x999999), wordColorSel_ = Qt::black;
  bool redShown_ = false;
  int selected_ = -1;
};
