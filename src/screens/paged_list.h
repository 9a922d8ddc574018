#pragma once

#include "kit/controls.h"
#include "kit/tasks.h"
#include "screens/list_delegate.h"
#include "screens/refresh_table_header.h"

/// A list that shows exactly the rows it was last given. Pulled down it asks its owner for the first page,
/// moved towards its end or left with few rows for the next one, so that nobody waits for that, and waits until
/// the owner has answered; it never talks to a server. A further turn of the wheel or key at an end does what
/// pulling over it does. Without rows it says that there are none, or that they could not be loaded.
class PagedList : public kit::TableView {
 public:
  enum LoadState { Idle, LoadingMore, Refreshing };

  std::weak_ptr<ExtendableTableViewDelegate> extendDelegate;
  int stepLength;       // rows a page
  QString contentType;  // the owner's word for what the list shows

  void refreshExtendTableWithData(ListRows, const QString& type = {});
  void loadMore();                           // as going past the end does
  void refreshTable(bool animated);          // as pulling it down does
  void loadNormalStatus();                   // a load has failed, or brought nothing new; any thread
  void loadFailed(const QString& why = {});  // of either kind; what the server says of it
  virtual void setEndOfTable(bool);          // no further page
  bool endOfTable() const { return endOfTable_; }
  void setTableLength(int total) { totalNum_ = total; }
  LoadState _loadState() const { return loadState_; }
  void set_loadState(LoadState state) { loadState_ = state; }
  const ListRows& cellDataArray() const { return rows_; }

  const std::shared_ptr<RefreshTableHeader>& headerView() const { return headerView_; }
  void setHeaderViewStyle(QColor behindIt);
  void removeFreshHeader();  // no pulling down
  void addFreshHeader();
  void replaceHeaderWithView(std::shared_ptr<kit::View> view) { setHeader(std::move(view)); }
  void setEmptyText(const QString&, const char* picture = "list_empty");  // "" : the owner shows a state itself
  bool saysState() const { return state_ != nullptr; }                    // in place of rows
  QColor stateColor = kit::look::secondText;

 protected:
  /// What the three generations do differently.
  struct Rules {
    int pageSize = 20;
    double overshoot = 5;       // how far past its end it asks for more
    double refreshInset = 42;   // room for the head while it loads
    double loadMoreInset = 60;  // and for the spinner below the rows
    bool onlyWhenFull = false;  // a list shorter than its frame asks for nothing
    bool sectionPerRow = false;
    bool countsStrips = false;     // advertisements are rows like others when pages are counted
    bool keepsType = false;        // rows that come without a type leave it as it was
    bool alwaysRefreshes = false;  // by code also while it loads
    bool endsMoreApart = false;    // only new rows or resetGetMoreStatus() end the loading of more
    RefreshTableHeader::Style head = RefreshTableHeader::Style::Compact;
  };
  PagedList(QRectF frame, const Rules&);

  void comeToRest();
  void showFoot();
  virtual bool askForFirst();  // the owner; false: nobody took it on
  virtual bool askForMore(const QString& first, const QString& number);
  virtual bool canLoadMore() const { return !endOfTable_; }
  virtual void selected(int row);
  virtual void rowsChanged() {}  // before they show
  virtual void didComeToRest() {}
  virtual bool hasFootText() const { return false; }  // below the rows, while there are more
  virtual bool reusesViews() const { return false; }
  virtual double pullLimit() const { return 0; }  // 0: none
  virtual kit::TableView::Edit editStyle(int row) const;
  void didScroll() override;
  void layoutSubviews() override;

  const Rules rules_;
  ListRows rows_;
  int totalNum_ = 2000;
  bool endOfTable_ = false;

 private:
  void setUpRows();
  void setUpScrolling();
  void setUpEditing();
  void setUpFoot();
  int rowOf(kit::IndexPath path) const { return rules_.sectionPerRow ? path.section : path.row; }
  void keepRows(const ListRows& before);
  double heightOf(int row);
  std::shared_ptr<kit::TableCell> cellFor(int row);
  void dragEnded(bool willDecelerate);
  void lookAhead();
  void fillUp();
  bool isFull() const;
  bool mayLoadMore() const;
  void refresh(bool animated, bool springsBack);
  void showState();

  std::shared_ptr<RefreshTableHeader> headerView_;
  std::shared_ptr<kit::View> state_;
  std::shared_ptr<kit::Spinner> footSpinner_;
  std::shared_ptr<kit::Label> footLabel_;
  std::optional<QString> emptyText_;
  const char* emptyPicture_ = "list_empty";
  QString failure_;  // in the server's words
  LoadState loadState_ = Idle;
  int curIndex_ = 0;
  bool failed_ = false, filled_ = false, refreshWaits_ = false;
  bool hasMore_ = false;   // the owner has said so
  bool asked_ = false;     // for what follows these rows
  bool askedNow_ = false;  // in the movement under way
  double lastY_ = 0;
};
