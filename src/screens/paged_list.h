#pragma once

#include "kit/tasks.h"
#include "screens/list_delegate.h"
#include "screens/refresh_table_header.h"

/// A list that shows exactly the rows it was last given. Pulled down it asks its owner for the first page,
/// dragged past its end for the next one, and waits until the owner has answered; it never talks to a server.
/// Without rows it says that it is loading, that there is nothing, or that loading failed.
class PagedList : public kit::TableView {
 public:
  enum LoadState { Idle, LoadingMore, Refreshing };

  ~PagedList() override;

  std::weak_ptr<ExtendableTableViewDelegate> extendDelegate;
  int stepLength;                                    // rows a page
  QString contentType;                               // the owner's word for what the list shows
  bool showsEmptyState = true;

  void refreshExtendTableWithData(ListRows, const QString& type = {});   // a null type: see the three lists
  void refreshTable(bool animated);                  // as pulling it down does; ignored while it loads
  void loadNormalStatus();                           // a load has failed, or brought nothing new; any thread
  void setEndOfTable(bool);                          // no further page; any thread
  bool endOfTable() const { return endOfTable_; }
  void setTableLength(int total) { totalNum_ = total; }
  LoadState _loadState() const { return loadState_; }
  void set_loadState(LoadState state) { loadState_ = state; }
  const ListRows& cellDataArray() const { return rows_; }

  RefreshTableHeader* headerView() const { return headerView_.get(); }
  void setHeaderViewStyle(QColor);                   // what shows behind the head
  void removeFreshHeader();                          // no pulling down
  void addFreshHeader();
  void replaceHeaderWithView(std::shared_ptr<kit::View> view) { setHeader(std::move(view)); }
  void setEmptyText(const QString&);

 protected:
  /// What the three generations do differently.
  struct Rules {
    int pageSize;
    double overshoot;                                // how far past the end asks for more
    double refreshInset;
    double restInset;                                // left above the rows by a head at rest
    double loadMoreInset;
    bool onlyWhenFull;                               // a list shorter than its frame asks for nothing
    bool sectionPerRow;
    bool countsStrips;
    bool keepsType;                                  // rows given without a type leave it as it was
    bool refreshesWhileLoading;                      // by code
    RefreshTableHeader::Style head;
  };
  PagedList(QRectF frame, const Rules&);

  virtual bool askForFirst();                        // the owner; false: nobody took it on
  virtual bool askForMore(const QString& first, const QString& number);
  virtual void selected(int row);
  virtual void didComeToRest() {}
  virtual void rowsChanged() {}
  virtual bool reusesViews() const { return false; }
  virtual double pullLimit() const { return 0; }     // 0: none
  void dragEnded(bool willDecelerate);
  void didScroll() override;
  int rowOf(kit::IndexPath path) const { return rules_.sectionPerRow ? path.section : path.row; }

  const Rules rules_;
  ListRows rows_;
  int totalNum_ = 2000;
  bool endOfTable_ = false;

 private:
  void setUpTable();
  void setUpScrolling();
  void setUpEditing();
  std::shared_ptr<kit::TableCell> cellFor(int row);
  double heightOf(int row);
  void loadMore();
  void comeToRest();
  void showState();
  void followPull();

  std::shared_ptr<RefreshTableHeader> headerView_;
  std::shared_ptr<kit::View> footView_;
  std::shared_ptr<kit::Spinner> footSpinner_;
  std::shared_ptr<kit::Label> footLabel_;
  std::shared_ptr<kit::View> emptyState_;
  QString emptyText_;
  LoadState loadState_ = Idle;
  int curIndex_ = 0;
  bool failed_ = false;
};
