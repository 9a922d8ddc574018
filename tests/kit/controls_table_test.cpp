#include "kit/table_view.h"
#include "tests/kit/phone.h"

namespace {

using kit::IndexPath;
using testing::ElementsAre;

/// Counts how often its rows are laid out and drawn.
struct CountingCell : kit::TableCell {
  using TableCell::TableCell;
  int laid = 0, drawn = 0;
  void layoutSubviews() override {
    TableCell::layoutSubviews();
    ++laid;
  }
  void draw(QPainter&) override { ++drawn; }
  bool drawsContent() const override { return true; }
};

class Table : public Phone {
 protected:
  Table() {
    table = kit::make<kit::TableView>(QRectF(0, 0, 320, 400));
    table->rows = [this](int section) { return rows[size_t(section)]; };
    table->sections = [this] { return int(rows.size()); };
    table->height = [this](IndexPath path) {
      ++heightsAsked;
      return path.row % 2 ? 50.0 : 30.0;
    };
    table->cell = [this](IndexPath path) {
      auto cell = table->dequeue("row");
      if (!cell) {
        cell = kit::make<CountingCell>("row");
        ++made;
      }
      cell->text().setText(QString::number(path.row));
      return cell;
    };
    table->on_select = [this](IndexPath path) { selected.push_back(path.row); };
  }
  void open() {
    page().addSubview(table);
    pass(0.1);
  }
  QString textAt(double y) { return table->cellAt(*table->rowAt({0, table->offset().y() + y}))->text().text(); }

  std::vector<int> rows = {10000};
  int heightsAsked = 0, made = 0;
  std::vector<int> selected;
  std::shared_ptr<kit::TableView> table;
};

TEST_F(Table, AsksForHeightsOnceAndReusesRows) {
  open();
  EXPECT_EQ(heightsAsked, 10000);
  for (int at = 0; at < 300; ++at) {
    table->setOffset({0, at * 37.0});
    pass(1.0 / 60);
  }
  EXPECT_EQ(heightsAsked, 10000);
  EXPECT_LE(made, 14);
  table->setOffset({0, 40.0 * 5000 - 1});
  EXPECT_EQ(textAt(0), "4999");
  EXPECT_EQ(textAt(1), "5000");
}

TEST_F(Table, ScrollingTouchesNoRowThatStaysInSight) {
  open();
  window->picture();
  const auto cell = std::dynamic_pointer_cast<CountingCell>(table->cellAt({0, 5}));
  const int laid = cell->laid, drawn = cell->drawn;
  for (int at = 1; at < 100; ++at) {
    table->setOffset({0, double(at)});
    window->picture();
  }
  EXPECT_EQ(cell->laid, laid);
  EXPECT_EQ(cell->drawn, drawn);
  EXPECT_GT(drawn, 0);
}

TEST_F(Table, HeadersStayOnTopUntilTheNextOnePushesThemOut) {
  rows = {10, 10};  // 400 points of rows each
  std::vector<std::shared_ptr<kit::View>> heads;
  table->header_view = [&](int) { return heads.emplace_back(kit::make<kit::View>(QRectF(0, 0, 320, 20))); };
  open();
  const auto top = [&](size_t section) { return heads[section]->frame().top() - table->offset().y(); };
  EXPECT_EQ(table->rowRect({1, 0}).top(), 440);
  table->setOffset({0, 100});
  EXPECT_EQ(top(0), 0);
  EXPECT_EQ(top(1), 320);
  table->setOffset({0, 410});
  EXPECT_EQ(top(0), -10);
  EXPECT_EQ(top(1), 10);
}

TEST_F(Table, TapsSelectAndDragsDoNot) {
  open();
  table->may_select = [](IndexPath path) { return path.row != 2; };
  tap({160, 25});
  tap({160, 90});  // row 2
  drag({160, 300}, {160, 290 - 30});
  pass(5);
  EXPECT_THAT(selected, ElementsAre(0));
  EXPECT_EQ(table->selected(), IndexPath({0, 0}));
}

TEST_F(Table, ARowIsSwipedOpenAndDeleted) {
  rows = {5};
  QStringList told;
  table->edit_style = [](IndexPath path) {
    return path.row == 0 ? kit::TableView::Edit::None : kit::TableView::Edit::Delete;
  };
  table->on_begin_editing = [&](IndexPath path) { told << QString("open %1").arg(path.row); };
  table->on_end_editing = [&](IndexPath path) { told << QString("closed %1").arg(path.row); };
  table->on_edit = [&](IndexPath path, kit::TableView::Edit) {
    told << QString("delete %1").arg(path.row);
    --rows[0];
    table->deleteRows({path});
  };
  open();
  drag({250, 15}, {100, 15});
  pass(0.5);
  EXPECT_THAT(told, ElementsAre()) << "this row may not";
  drag({250, 50}, {100, 50});  // row 1
  pass(0.5);
  tap({100, 100});  // only puts the button away
  drag({250, 50}, {100, 50});
  pass(0.5);
  tap({300, 50});
  EXPECT_THAT(told, ElementsAre("open 1", "closed 1", "open 1", "delete 1", "closed 1"));
  EXPECT_THAT(selected, ElementsAre());
  EXPECT_EQ(table->visibleRows().size(), 4u);
  EXPECT_EQ(table->cellAt({0, 1})->text().text(), "2") << "rows that stay keep their cells";
}

TEST_F(Table, KeysGoOnInWhatIsSeenAndOpenARow) {
  rows = {200};
  QStringList told;
  table->edit_style = [](IndexPath) { return kit::TableView::Edit::Delete; };
  table->on_select = [&](IndexPath path) { told << QString("row %1").arg(path.row); };
  table->on_edit = [&](IndexPath path, kit::TableView::Edit) { told << QString("delete %1").arg(path.row); };
  open();
  const auto tab = [this] {
    press(Qt::Key_Tab);
    pass(0.5);
  };
  tab();            // the first row lies under the status band
  table->reload();  // the ring comes back to where it was
  pass(0.1);
  press(Qt::Key_Return);
  press(Qt::Key_PageDown);
  pass(1);
  const int first = table->visibleRows().front().row;
  tab();
  press(Qt::Key_Return);
  EXPECT_EQ(told.value(0), "row 1");
  const int gone = QString(told.value(1)).remove("row ").toInt();
  EXPECT_TRUE(gone == first || gone == first + 1) << gone << " after " << first;

  press(Qt::Key_Delete);
  pass(0.5);
  press(Qt::Key_Escape);
  pass(0.5);
  EXPECT_EQ(told.size(), 2);
  press(Qt::Key_Delete);
  pass(0.5);
  press(Qt::Key_Return);
  EXPECT_EQ(told.value(2), QString("delete %1").arg(gone));
}

TEST_F(Table, RowsMoveAsideForNewOnes) {
  rows = {3};
  open();
  const auto last = table->cellAt({0, 2});
  rows = {5};
  table->insertRows({{0, 0}, {0, 2}});
  pass(1);
  EXPECT_EQ(table->cellAt({0, 4}), last);
  EXPECT_EQ(last->frame(), table->rowRect({0, 4}));
  EXPECT_EQ(table->contentSize().height(), 30 * 3 + 50 * 2);
}

TEST_F(Table, EditingModeShowsSignsThatAskFirst) {
  rows = {3};
  std::vector<int> deleted;
  table->edit_style = [](IndexPath) { return kit::TableView::Edit::Delete; };
  table->on_edit = [&](IndexPath path, kit::TableView::Edit) { deleted.push_back(path.row); };
  open();
  table->setEditing(true);
  pass(0.5);
  tap({200, 50});  // rows can't be selected meanwhile
  tap({15, 50});
  EXPECT_THAT(deleted, ElementsAre());
  tap({300, 50});
  EXPECT_THAT(deleted, ElementsAre(1));
  EXPECT_THAT(selected, ElementsAre());
}

}  // namespace
