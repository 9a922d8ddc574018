#include "screens/extendable_table_view_v2.h"
#include "screens/g_table_view_v2.h"
#include "screens/older/extendable_table_view.h"
#include "screens/older/zr_grid_view.h"
#include "screens/older/zr_tab_view.h"
#include "tests/kit/phone.h"

namespace {

using testing::ElementsAre;

struct Owner : ExtendableTableViewDelegate {
  QStringList asked;
  bool takes = true;
  bool reloadTableWithData(const QString&) override {
    asked << "first";
    return takes;
  }
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString&) override {
    asked << first + "+" + number;
    return takes;
  }
};

struct Strip : GDataObjectV2 {
  bool isStrip() const override { return true; }
};

class Paging : public Phone {
 protected:
  template <class List>
  std::shared_ptr<List> show(int rows) {
    auto list = kit::make<List>(QRectF(0, 0, 320, 400));
    list->extendDelegate = owner;
    page().removeAllSubviews();
    page().addSubview(list);
    fill(*list, rows);
    return list;
  }
  void fill(PagedList& list, int rows) {
    ListRows data;
    for (int i = 0; i < rows; ++i) data.push_back(std::make_shared<GDataObjectV2>());
    list.refreshExtendTableWithData(data, "kind");
    pass(0.5);
  }
  void pullDown(PagedList& list) {
    list.setOffset({0, list.range().top()});
    drag({160, 50}, {160, 380});
    pass(1);
  }
  void dragPastEnd(PagedList& list) {
    list.setOffset({0, list.range().bottom()});
    drag({160, 380}, {160, 50});
    pass(1);
  }
  std::shared_ptr<Owner> owner = std::make_shared<Owner>();
};

}  // namespace

TEST_F(Paging, AsksOnceAndWaitsForTheAnswer) {
  auto list = show<GTableViewV2>(20);
  dragPastEnd(*list);
  dragPastEnd(*list);
  pullDown(*list);
  EXPECT_EQ(owner->asked, QStringList{"20+20"});
  fill(*list, 40);  // the pull that came too early counts now
  EXPECT_EQ(owner->asked, QStringList({"20+20", "first"}));
  list->loadNormalStatus();
  pass(0.5);
  dragPastEnd(*list);
  list->loadNormalStatus();
  pass(0.5);
  pullDown(*list);
  EXPECT_EQ(owner->asked, QStringList({"20+20", "first", "40+20", "first"}));
  EXPECT_EQ(list->_loadState(), PagedList::Refreshing);
}

TEST_F(Paging, WheelAndKeysLoadAheadAndPushAtTheEnds) {
  auto list = show<GTableViewV2>(40);
  wheel({160, 200}, -10);
  pass(1);
  EXPECT_EQ(owner->asked, QStringList()) << "far from the end";
  wheel({160, 200}, -20);
  pass(1);
  EXPECT_LT(list->offset().y(), list->range().bottom());
  EXPECT_EQ(owner->asked, QStringList{"40+20"}) << "before the end is in sight";
  list->loadNormalStatus();  // it has failed

  press(Qt::Key_End);
  pass(1);
  EXPECT_EQ(owner->asked.size(), 1);
  press(Qt::Key_Down);
  pass(1);
  EXPECT_EQ(owner->asked, QStringList({"40+20", "40+20"}));
  fill(*list, 60);

  for (int notch = 0; notch < 80; ++notch) {  // goes on turning when the top is reached
    wheel({160, 200}, 1);
    pass(0.05);
  }
  pass(1);
  EXPECT_EQ(owner->asked.size(), 2);
  wheel({160, 200}, 1);
  pass(1);
  EXPECT_EQ(owner->asked.last(), "first");
  EXPECT_EQ(list->_loadState(), PagedList::Refreshing);
}

TEST_F(Paging, ARefreshByCodeShowsTheTop) {
  auto list = show<GTableViewV2>(60);
  drag({160, 380}, {160, 100});
  pass(0.1);
  ASSERT_TRUE(list->isDecelerating());
  list->refreshTable(true);
  pass(1);
  EXPECT_EQ(list->offset().y(), list->range().top());
}

TEST_F(Paging, ARowThatHasChangedShowsItWhenOthersCome) {
  struct Message : GDataObjectV2 {
    QString text = "sending";
    std::shared_ptr<kit::View> createCell() override {
      return kit::make<kit::Label>(QRectF(0, 0, 320, 60), text, kit::font(14));
    }
  };
  auto list = show<GTableViewV2>(0);
  const auto first = std::make_shared<Message>(), second = std::make_shared<Message>();
  list->appendCell(first);
  list->reloadCell();
  pass(0.5);
  first->text = "sent";
  first->hasChanged = true;
  list->appendCell(second);
  list->reloadCell();
  pass(0.5);
  const auto shown = list->cellAt({0, 0})->content().subviews();
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(static_cast<kit::Label&>(*shown[0]).text(), "sent");
}

TEST_F(Paging, GoesBackToRestWhenNobodyAnswers) {
  owner->takes = false;
  const auto check = [this](PagedList& list) {
    pullDown(list);
    EXPECT_EQ(list._loadState(), PagedList::Idle);
    dragPastEnd(list);
    EXPECT_EQ(list._loadState(), PagedList::Idle);
  };
  check(*show<ExtendableTableView>(20));
  check(*show<ExtendableTableViewV2>(20));
  check(*show<GTableViewV2>(20));
  EXPECT_EQ(owner->asked, QStringList({"first", "20+10", "first", "20+20", "first", "20+20"}));
}

TEST_F(Paging, EndsWhereTheOwnerOrTheLengthSays) {
  auto posts = show<ExtendableTableViewV2>(0);
  posts->setTableLength(40);
  for (const auto& [rows, ends] : {std::pair(39, false), {40, true}, {41, true}}) {
    fill(*posts, rows);
    EXPECT_EQ(posts->endOfTable(), ends) << rows;
  }
  posts->setEndOfTable(false);
  fill(*posts, 40);
  EXPECT_FALSE(posts->endOfTable());

  auto oldest = show<ExtendableTableView>(0);
  fill(*oldest, 2000);
  EXPECT_FALSE(oldest->endOfTable());
  oldest->bolEndNotByNum = false;
  fill(*oldest, 2000);
  EXPECT_TRUE(oldest->endOfTable());

  oldest = show<ExtendableTableView>(20);
  oldest->removeFreshHeader();
  dragPastEnd(*oldest);
  auto people = show<GTableViewV2>(20);
  people->setEndOfTable(true);
  dragPastEnd(*people);
  EXPECT_TRUE(owner->asked.isEmpty());
}

TEST_F(Paging, AShortListOfPostsAsksForNoMore) {
  dragPastEnd(*show<ExtendableTableViewV2>(2));
  EXPECT_TRUE(owner->asked.isEmpty());
  dragPastEnd(*show<GTableViewV2>(2));
  EXPECT_EQ(owner->asked, QStringList{"2+20"});
}

TEST_F(Paging, StripsAreNoRowsOfTheServer) {
  auto list = show<GTableViewV2>(0);
  for (int i = 0; i < 18; ++i) list->appendCell(std::make_shared<GDataObjectV2>());
  list->insterToFirstCell(std::make_shared<Strip>());
  list->appendCell(std::make_shared<Strip>());
  list->reloadCell();
  dragPastEnd(*list);
  EXPECT_EQ(owner->asked, QStringList{"18+20"});
}

TEST_F(Paging, TapsMeanTheRowsThatShow) {
  struct Taps : GTableViewDelegate {
    std::vector<GDataObjectV2*> rows;
    void clickCell(const std::shared_ptr<GDataObjectV2>& row) override { rows.push_back(row.get()); }
  };
  auto taps = std::make_shared<Taps>();
  auto list = show<GTableViewV2>(0);
  list->tableDelegate = taps;
  auto first = std::make_shared<GDataObjectV2>(), second = std::make_shared<GDataObjectV2>();
  list->appendCell(first);
  list->appendCell(second);
  list->reloadCell();
  list->resetCell();  // the next page is being gathered
  pass(0.5);
  tap({160, 90});
  EXPECT_THAT(taps->rows, ElementsAre(second.get()));
}

TEST_F(Paging, ATappedRowMayTakeTheListAway) {
  struct Emptying : ExtendableTableViewDelegate {
    void didSelectRow(int, PagedList& list) override { list.refreshExtendTableWithData({}); }
  };
  auto list = show<GTableViewV2>(3);
  const auto emptying = std::make_shared<Emptying>();
  list->extendDelegate = emptying;
  tap({160, 150});
  EXPECT_TRUE(list->cellDataArray().empty());
}

TEST_F(Paging, RowsBuiltByTheScreenStayWhenTheyAreGivenAgain) {
  auto list = show<ExtendableTableView>(0);
  std::vector<std::shared_ptr<kit::View>> views;
  for (int i = 0; i < 4; ++i) views.push_back(kit::make<kit::View>(QRectF(0, 0, 320, 65)));
  for (int time = 0; time < 3; ++time) {
    list->refreshExtendTableWithData(views);
    pass(0.5);
    for (const auto& view : views) EXPECT_TRUE(view->phoneWindow()) << time;
  }
}

TEST_F(Paging, TheListMovesUpUnderTheBar) {
  auto list = show<GTableViewV2>(20);
  list->resetOff = false;
  list->isNeedResetTableY = true;
  for (const auto& [offset, top] : {std::pair(10.0, 54.0), {64.0, 54.0}, {100.0, 0.0}, {-30.0, 64.0}}) {
    list->setOffset({0, offset});
    EXPECT_EQ(list->frame().y(), top) << offset;
  }
}

TEST_F(Paging, GridsPlaceTheirThumbnailsAndTellWhichWasTapped) {
  auto grid = kit::make<ZRGridView>(QRectF(0, 0, 320, 400));
  page().addSubview(grid);
  int tapped = -1;
  grid->itemCicked = [&](int item) { tapped = item; };
  grid->setupViewWithData(QStringList(7, "x"));
  EXPECT_EQ(grid->contentHeight(), 320);
  grid->setupViewWithData({});
  pass(0.1);
  tap({160, 160});
  EXPECT_EQ(tapped, 4);
}

TEST_F(Paging, TabsTellOnlyWhatTheUserOrTheOwnerChanges) {
  ZRTabView tabs({0, 0, 320, 44});
  QList<int> told;
  tabs.didSelectItem = [&](int tab) { told << tab; };
  tabs.loadItems({{"a", "", ""}, {"b", "", ""}, {"c", "", ""}}, 1);
  tabs.tabItemChangeByTag(1);
  tabs.tabItemNewChangeByTag(1);
  tabs.tabItemChangeByTag(2);
  tabs.tabItemChangeByTagWithOutFresh(0);
  tabs.canClick = false;
  tabs.tabItemChangeByTag(1);
  EXPECT_EQ(tabs.selectedItem(), 0);
  tabs.cleanTabView(2);
  EXPECT_EQ(tabs.selectedItem(), 2);
  EXPECT_EQ(told, QList<int>({1, 2}));
}
