#include "kit/controls.h"
#include "kit/device.h"
#include "kit/dialogs.h"
#include "kit/text_input.h"
#include "tests/kit/phone.h"

namespace {

using testing::ElementsAre;

class Dialogs : public Phone {
 protected:
  template <class Dialog>
  std::shared_ptr<Dialog> open(std::shared_ptr<Dialog> dialog) {
    dialog->on_click = [this](int button) { told << QString("click %1").arg(button); };
    dialog->on_dismiss = [this, weak = std::weak_ptr(dialog)](int button) {
      EXPECT_EQ(weak.lock()->layer().superview(), nullptr) << "told after it has gone";
      told << QString("gone %1").arg(button);
    };
    dialog->show();
    pass(0.5);
    return dialog;
  }
  QStringList told;
};

TEST_F(Dialogs, AnAlertTellsClickThenGone) {
  struct Way {
    const char* name;
    std::function<void(kit::Dialog&)> answer;
    QStringList told;
  };
  const std::vector<Way> ways = {
      {"the right button",
       [this](kit::Dialog& alert) { tap(alert.card().frame().bottomRight() - QPointF(30, 20)); },
       {"click 1", "gone 1"}},
      {"the left button",
       [this](kit::Dialog& alert) { tap(alert.card().frame().bottomLeft() + QPointF(30, -20)); },
       {"click 0", "gone 0"}},
      {"Return", [this](kit::Dialog&) { press(Qt::Key_Return); }, {"click 1", "gone 1"}},
      {"Escape", [this](kit::Dialog&) { press(Qt::Key_Escape); }, {"click 0", "gone 0"}},
      {"Tab and Return",
       [this](kit::Dialog&) {
         press(Qt::Key_Tab);
         press(Qt::Key_Return);
       },
       {"click 0", "gone 0"}},
      {"by code", [](kit::Dialog& alert) { alert.dismiss(1); }, {"gone 1"}},
  };
  for (const Way& way : ways) {
    told.clear();
    const auto alert =
        open(std::make_shared<kit::Alert>("Sure?", "It can't be undone.", QStringList{"No", "Yes"}));
    way.answer(*alert);
    pass(0.5);
    EXPECT_EQ(told, way.told) << way.name;
  }
}

TEST_F(Dialogs, ASheetCountsFromTheTop) {
  using Buttons = kit::ActionSheet::Buttons;
  struct Row {
    Buttons buttons;
    int destructive, cancel;
    QStringList titles;
  };
  const std::vector<Row> rows = {
      {{"Cancel", "Delete", {"Save", "Share"}}, 0, 3, {"Delete", "Save", "Share", "Cancel"}},
      {{"Cancel", {}, {"Save"}}, -1, 1, {"Save", "Cancel"}},
      {{{}, "Delete", {"Save"}}, 0, -1, {"Delete", "Save"}},
      {{"Cancel", "Delete", {"Reply", "Open"}, 2}, 2, 3, {"Reply", "Open", "Delete", "Cancel"}}};
  for (const Row& row : rows) {
    const kit::ActionSheet sheet("", row.buttons);
    EXPECT_EQ(sheet.destructiveIndex(), row.destructive);
    EXPECT_EQ(sheet.cancelIndex(), row.cancel);
    for (int at = 0; at < sheet.count(); ++at) EXPECT_EQ(sheet.buttonTitle(at), row.titles[at]);
  }
  const auto sheet = open(std::make_shared<kit::ActionSheet>("", rows[0].buttons));
  tap(sheet->card().frame().topLeft() + QPointF(100, 60));
  open(std::make_shared<kit::ActionSheet>("", rows[0].buttons));
  tap({160, 60});  // beside it
  EXPECT_THAT(told, ElementsAre("click 1", "gone 1", "click 3", "gone 3"));
}

TEST_F(Dialogs, OnlyTheNewestIsInSightAndTypingWaits) {
  auto field = page().add<kit::TextField>(QRectF(10, 50, 300, 40));
  field->becomeFirstResponder();
  const auto first = open(std::make_shared<kit::Alert>("First", "", QStringList{"OK"}));
  const auto second = open(std::make_shared<kit::Alert>("Second", "", QStringList{"OK"}));
  EXPECT_TRUE(first->layer().isHidden());
  type("x");
  press(Qt::Key_Return);
  pass(0.5);
  EXPECT_FALSE(first->layer().isHidden());
  press(Qt::Key_Return);
  pass(0.5);
  EXPECT_EQ(field->text(), "");
  type("x");
  EXPECT_EQ(field->text(), "x") << "goes on where it was";
}

TEST_F(Dialogs, OneShownAgainWhileItLeavesStays) {
  const auto alert = open(std::make_shared<kit::Alert>("Again", "", QStringList{"OK"}));
  alert->dismiss(0);
  pass(0.1);
  alert->show();
  pass(1);
  EXPECT_TRUE(alert->isShown());
  EXPECT_NE(alert->layer().superview(), nullptr);
  press(Qt::Key_Return);
  pass(0.5);
  EXPECT_THAT(told, ElementsAre("gone 0", "click 0", "gone 0"));
}

class Choosing : public Phone {};

TEST_F(Choosing, AWheelRestsOnARowAndSaysSo) {
  auto picker = kit::make<kit::Picker>(QRectF(0, 100, 320, 216));
  std::vector<int> chosen;
  picker->rows = [](int) { return 20; };
  picker->title = [](int, int row) { return QString::number(row); };
  picker->on_select = [&](int, int row) { chosen.push_back(row); };
  page().addSubview(picker);
  pass(0.1);
  picker->select(0, 5);
  EXPECT_EQ(picker->selected(0), 5);
  drag({160, 220}, {160, 170}, 30);
  pass(3);
  ASSERT_EQ(chosen.size(), 1u);
  EXPECT_GT(chosen[0], 5);
  EXPECT_EQ(picker->selected(0), chosen[0]);
  tap({160, 208 + 36});  // the row below
  pass(1);
  EXPECT_EQ(picker->selected(0), chosen[0] + 1);
}

TEST_F(Choosing, ADateStaysInItsRange) {
  kit::device().language = "zh-Hans";  // year, month, day
  auto picker = kit::make<kit::DatePicker>(QRectF(0, 100, 320, 216));
  page().addSubview(picker);
  picker->setRange({1990, 2, 1}, {2014, 6, 15});
  picker->setDate({2020, 1, 1});
  EXPECT_EQ(picker->date(), QDate(2014, 6, 15));
  picker->setDate({2012, 3, 31});
  pass(0.1);
  QDate told;
  picker->on_change = [&](QDate date) { told = date; };
  pull({160, 208}, {160, 208 + 44});  // the month, one back; February has no 31st
  pass(0.3);
  mouse(QEvent::MouseButtonRelease, {160, 208 + 44});
  pass(3);
  EXPECT_EQ(told, QDate(2012, 2, 29));
}

TEST_F(Choosing, SwitchesAndSegmentsTellTheUsersChanges) {
  auto toggle = page().add<kit::Switch>(QPointF(10, 50));
  auto segments = page().add<kit::SegmentedControl>(QRectF(10, 100, 300, 30), QStringList{"A", "B", "C"});
  int changes = 0;
  toggle->on_change = segments->on_change = [&] { ++changes; };
  toggle->setOn(true);
  segments->select(1);
  EXPECT_EQ(changes, 0);
  tap({30, 65});
  tap({280, 115});
  tap({280, 115});  // it is that one already
  EXPECT_FALSE(toggle->isOn());
  EXPECT_EQ(segments->selected(), 2);
  EXPECT_EQ(changes, 2);
}

}  // namespace
