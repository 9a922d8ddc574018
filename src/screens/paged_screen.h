#pragma once

#include <QHash>

#include "screens/base_view_controller.h"
#include "screens/list_delegate.h"
#include "screens/paged_list.h"

/// A screen with lists that the server gives page by page. It keeps each list's cursor, knows where it ends, tells
/// why a page didn't come, and drops what was asked for before the list began anew.
///
///   void viewDidLoad() override {
///     list_ = view()->add<GTableViewV2>(…);
///     own(*list_, "fans");  // the first page is kept under that name
///     start(*list_);
///   }
///   Job ask(const Cursor& from, const QString&) override {
///     return [from] { return askForFans(from.number, from.offset); };
///   }
///   void show(const Page& page) override {
///     if (!page.isFurther) list_->resetCell();
///     for (const QJsonValue fan : page.items)
///       list_->appendCell(std::make_shared<FanRow>(fan.toObject()));
///     list_->reloadCell();
///   }
class PagedScreen : public BaseViewController, public ExtendableTableViewDelegate {
 public:
  void refreshPage() override;  // the list that can be seen

 protected:
  /// Where a page begins. Servers count from the first row, or go on after the last page's "since_id".
  struct Cursor {
    QString sinceId = "", offset = "0", number;
    bool isFirst() const { return offset == "0"; }
  };
  struct Page {
    QString list;      // the `contentType` of the list it is for
    QJsonValue data;   // of the reply
    QJsonArray items;  // its list
    ListRows rows;     // what `reader` made of it
    bool isFurther = false;
    bool isKept = false;  // from last time; a fresh one follows
  };

  /// A page says whether another one follows, as "havenextpage" or "has_next". If it says nothing, there is more
  /// as long as it brought something, or this is the end: some commands only ever speak of more.
  enum class Unsaid { More, End };

  /// From here on the screen answers for that list. Several are told apart by their `contentType`.
  void own(PagedList&, const QString& savedAs = {}, Unsaid = Unsaid::More);
  void start(PagedList&);      // the page kept from last time at once, then a fresh one
  void startAnew(PagedList&);  // a fresh first page, whatever is still loading

  /// A first page that came another way, such as with the answer to what was just sent.
  void takeFirst(PagedList&, const QJsonValue& data);

  virtual Job ask(const Cursor&, const QString& list) = 0;  // the job runs on a worker: values only
  virtual void show(const Page&) = 0;

  /// A list of what is near comes at once, for the place known now, and anew if the device turns out to be
  /// somewhere else while nobody has scrolled in it.
  virtual bool isNearby(const QString& /*list*/) const { return false; }
  virtual void placeChanged() {}  // before it comes anew

  /// For rows that take long to lay out: made on a worker, and handed to `show`.
  using Reader = std::function<ListRows(const QJsonValue& data)>;
  virtual Reader reader(const QString& /*list*/) { return {}; }

  virtual bool isLast(const Page&) const;  // for what no reply says in this way
  virtual void failed(const Reply&, PagedList&);

  bool reloadTableWithData(const QString& list) override;
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString& list) override;
  Job getDataFromWeb(const QJsonObject& request) override;
  bool dataLoadFinished(const Reply&, const QJsonObject& request) override;

 private:
  struct Owned {
    PagedList* list = nullptr;  // part of the screen's view
    QString savedAs;
    Unsaid unsaid = Unsaid::More;
    QString sinceId;
    int turn = 0;  // counts the first pages
    bool isFilled = false, isUnderWay = false;
    std::shared_ptr<void> watching;  // for the device to be somewhere else
  };
  static Page read(const QString& list, const QJsonValue& data, const Reader&);
  void take(Owned&, const Page&);
  void askForFirst(const QString& list);
  void askElsewhere(const QString& list);

  QHash<QString, Owned> lists_;
};
