#include <QClipboard>
#include <QInputMethodEvent>

#include "kit/table_view.h"
#include "kit/text_input.h"
#include "tests/kit/phone.h"

namespace {

using testing::ElementsAre;

class Typing : public Phone {
 protected:
  Typing() {
    field = page().add<kit::TextField>(QRectF(10, 50, 300, 40));
    field->on_change = [this] { changes << field->text(); };
    pass(0.1);
  }
  void compose(const QString& preedit, const QString& commit = {}) {
    QInputMethodEvent event(preedit, {});
    event.setCommitString(commit);
    QCoreApplication::sendEvent(QGuiApplication::focusObject(), &event);
  }

  std::shared_ptr<kit::TextField> field;
  QStringList changes;
};

TEST_F(Typing, ATapBeginsAndKeysWrite) {
  tap({100, 70});
  ASSERT_TRUE(field->isFirstResponder());
  EXPECT_EQ(window->firstResponder(), field.get());
  type("abc");
  press(Qt::Key_Backspace);
  EXPECT_EQ(field->text(), "ab");
  EXPECT_THAT(changes, ElementsAre("a", "ab", "abc", "ab"));
  press(Qt::Key_Z, Qt::ControlModifier);
  EXPECT_EQ(field->text(), "abc");
  field->setText("by code");
  EXPECT_EQ(changes.size(), 5);
}

TEST_F(Typing, AFieldThatAskedBeforeItsPageCameHasTheKeysOnceItIsThere) {
  struct Search : kit::Screen {
    void viewDidLoad() override {
      field = view()->add<kit::TextField>(QRectF(10, 50, 300, 40));
      field->becomeFirstResponder();
    }
    std::shared_ptr<kit::TextField> field;
  };
  const auto search = std::make_shared<Search>(), left = std::make_shared<Search>();
  left->view();
  left->field->resignFirstResponder();
  window->root()->present(search);
  pass(0.02);
  type("at once");
  EXPECT_EQ(search->field->text(), "at once");
  press(Qt::Key_Escape);
  EXPECT_EQ(window->topScreen(), search) << "what was typed doesn't go at once";
  press(Qt::Key_Escape);
  pass(1);
  EXPECT_EQ(window->topScreen().get(), window->root());
  const auto again = std::make_shared<Search>();
  window->root()->present(again);
  pass(1);
  press(Qt::Key_Escape);
  pass(1);
  EXPECT_EQ(window->topScreen().get(), window->root()) << "nothing to put away first";
  window->root()->present(left);
  pass(1);
  EXPECT_FALSE(left->field->isFirstResponder()) << "it thought better of it";
}

TEST_F(Typing, EveryWayOfChangingIsAskedFirst) {
  field->may_change = [this](int start, int length, const QString& by) {
    return field->text().size() - length + by.size() <= 4 && by != "x" && start <= 4;
  };
  field->becomeFirstResponder();
  type("axbcdef");
  EXPECT_EQ(field->text(), "abcd");
  QGuiApplication::clipboard()->setText("long");
  press(Qt::Key_V, Qt::ControlModifier);
  compose("", "中");
  field->insert("z");
  EXPECT_EQ(field->text(), "abcd");
  field->select({1, 3});
  press(Qt::Key_V, Qt::ControlModifier);
  EXPECT_EQ(field->text(), "abcd") << "still one too many";
  compose("", "中文");
  EXPECT_EQ(field->text(), "a中文");
  compose("pinyin");
  compose("", "字");
  EXPECT_EQ(field->text(), "a中文字") << "what was composed doesn't count";
}

TEST_F(Typing, ComposingShowsInTheTextButIsNoChangeYet) {
  field->setText("去");
  field->becomeFirstResponder();
  compose("hangzhou");
  EXPECT_EQ(field->text(), "去hangzhou");
  EXPECT_THAT(changes, ElementsAre());
  compose("", "杭州");
  EXPECT_EQ(field->text(), "去杭州");
  EXPECT_THAT(changes, ElementsAre("去杭州"));
}

TEST_F(Typing, AnEmojiGoesAsAWholeAndCountsItsUnits) {
  const QString family = "👨‍👩‍👧", thumb = "👍🏽", flag = "🇨🇳";
  field->setText("a" + family + thumb + flag);
  field->becomeFirstResponder();
  EXPECT_EQ(field->selection().start, 1 + 8 + 4 + 4);
  for (const QString& left : {"a" + family + thumb, "a" + family, QString("a")}) {
    press(Qt::Key_Backspace);
    EXPECT_EQ(field->text(), left);
  }
  field->insert(family);
  field->deleteBackward();
  EXPECT_EQ(field->text(), "a");
}

TEST_F(Typing, APartShownAsAPictureIsOneCharacterToThePerson) {
  auto view = page().add<kit::TextView>(QRectF(0, 100, 200, 100));
  kit::Picture dot(QImage(20, 20, QImage::Format_RGB32));
  dot.image.fill(Qt::red);
  view->showPictures([dot](const QString& text) {
    std::vector<kit::TextView::Pictured> found;
    for (int at = 0; (at = int(text.indexOf("[hi]", at))) >= 0; at += 4) found.push_back({at, 4, dot});
    return found;
  });
  const auto where = [&] { return std::pair(view->selection().start, view->selection().length); };
  view->becomeFirstResponder();
  type("a[hi");
  compose("", "]");
  type("b[hi]");
  EXPECT_EQ(view->text(), "a[hi]b[hi]");
  pass(0.1);
  const QImage screen = window->picture();
  EXPECT_EQ(screen.pixelColor(44, 226), QColor(Qt::red));
  EXPECT_NE(screen.pixelColor(18, 226), QColor(Qt::red));

  press(Qt::Key_Left);
  EXPECT_EQ(where(), std::pair(6, 0));
  press(Qt::Key_Left);
  press(Qt::Key_Left);
  EXPECT_EQ(where(), std::pair(1, 0));
  press(Qt::Key_Right, Qt::ShiftModifier);
  EXPECT_EQ(where(), std::pair(1, 4));
  press(Qt::Key_C, Qt::ControlModifier);
  EXPECT_EQ(QGuiApplication::clipboard()->text(), "[hi]");
  press(Qt::Key_Left, Qt::ShiftModifier);
  EXPECT_EQ(where(), std::pair(1, 0));
  press(Qt::Key_V, Qt::ControlModifier);
  compose("ni");
  compose("", "你");
  EXPECT_EQ(view->text(), "a[hi]你[hi]b[hi]");
  press(Qt::Key_Delete);
  EXPECT_EQ(view->text(), "a[hi]你b[hi]");
  press(Qt::Key_Backspace);
  press(Qt::Key_Backspace);
  EXPECT_EQ(view->text(), "ab[hi]");
  press(Qt::Key_Z, Qt::ControlModifier);
  EXPECT_EQ(view->text(), "a[hi]b[hi]");
  tap({28, 113});
  type("x");
  EXPECT_EQ(view->text(), "a[hi]xb[hi]");
}

TEST_F(Typing, SelectionCanBeReadSetAndReplaced) {
  field->setText("one two three");
  field->select({4, 3});
  EXPECT_EQ(field->selection().start, 4);
  EXPECT_EQ(field->selection().length, 3);
  field->insert("2");
  EXPECT_EQ(field->text(), "one 2 three");
  EXPECT_EQ(field->selection().start, 5);
  field->select({100, 100});
  field->replace({-5, 3}, "");
  EXPECT_EQ(field->text(), " 2 three") << "ranges are cut to the text";
}

TEST_F(Typing, HoldingATextOffersToCopyIt) {
  field->setText("hello world");
  pull({30, 70}, {30, 70}, 1);
  pass(0.7);
  mouse(QEvent::MouseButtonRelease, {30, 70});
  EXPECT_EQ(field->selection().length, 5) << "the word under the finger";
  const auto& menu = window->overlay().subviews().back()->subviews().front();
  tap(menu->frame().topLeft() + QPointF(20, 18));  // cut
  EXPECT_EQ(QGuiApplication::clipboard()->text(), "hello");
  EXPECT_EQ(field->text(), " world");
  EXPECT_TRUE(window->overlay().subviews().empty());

  pull({30, 70}, {30, 70}, 1);
  pass(0.7);
  mouse(QEvent::MouseButtonRelease, {30, 70});
  EXPECT_FALSE(window->overlay().subviews().empty());
  press(Qt::Key_Escape);
  EXPECT_TRUE(window->overlay().subviews().empty());
}

TEST_F(Typing, AMouseSelectsWhereAFingerScrolls) {
  auto list = page().add<kit::ScrollView>(QRectF(0, 100, 320, 300));
  list->setContentSize({320, 1000});
  auto view = list->add<kit::TextView>(QRectF(0, 0, 320, 100));
  view->setText("first line\nsecond line\nthird line");
  view->becomeFirstResponder();
  pass(0.1);
  drag({8, 115}, {40, 150});
  EXPECT_GT(view->selection().length, 10);
  EXPECT_EQ(list->offset().y(), 0);
  fingers(QEvent::TouchBegin, {{20, 180}});
  for (const double y : {170.0, 150.0, 130.0}) fingers(QEvent::TouchUpdate, {{20, y}});
  fingers(QEvent::TouchEnd, {{20, 130}});
  EXPECT_GT(list->offset().y(), 20);
}

TEST_F(Typing, TabAndReturnGoOn) {
  auto second = page().add<kit::TextField>(QRectF(10, 100, 300, 40));
  QStringList told;
  field->on_end = [&] { told << "first ends"; };
  second->on_begin = [&] { told << "second begins"; };
  second->on_return = [&] { told << "return"; };
  press(Qt::Key_Tab);
  EXPECT_TRUE(field->isFirstResponder()) << "without a finger before";
  press(Qt::Key_Tab);
  EXPECT_TRUE(second->isFirstResponder());
  press(Qt::Key_Return);
  EXPECT_THAT(told, ElementsAre("first ends", "second begins", "return"));
  press(Qt::Key_Tab);
  EXPECT_TRUE(field->isFirstResponder());
  EXPECT_TRUE(page().endEditing());
  EXPECT_EQ(window->firstResponder(), nullptr);
}

TEST_F(Typing, TabAndReturnReachWhatIsTapped) {
  QStringList told;
  page().add<kit::Button>(QRectF(10, 420, 100, 40), [&] { told << "left"; });
  page().add<kit::Button>(QRectF(120, 422, 100, 40), [&] { told << "right"; })->setEnabled(false);
  auto list = page().add<kit::TableView>(QRectF(0, 200, 320, 200));
  list->rows = [](int) { return 2; };
  list->cell = [](kit::IndexPath) { return kit::make<kit::TableCell>(); };
  list->on_select = [&](kit::IndexPath path) { told << QString::number(path.row); };
  list->reload();
  pass(0.1);
  press(Qt::Key_Tab);
  for (int stop = 0; stop < 3; ++stop) {
    press(Qt::Key_Tab);
    press(Qt::Key_Return);
  }
  EXPECT_THAT(told, ElementsAre("0", "1", "left"));
  press(Qt::Key_Return);
  press(Qt::Key_Tab);
  EXPECT_TRUE(field->isFirstResponder());
  press(Qt::Key_Backtab);
  tap({160, 540});  // a finger takes over
  press(Qt::Key_Return);
  EXPECT_THAT(told, ElementsAre("0", "1", "left", "left"));
}

TEST_F(Typing, ANumberPadHasNoLetters) {
  field->setKeyboard(kit::Keyboard::Number);
  field->becomeFirstResponder();
  type("1a2");
  EXPECT_EQ(field->text(), "12");
}

TEST_F(Typing, APanelStandsInForTheKeyboard) {
  std::vector<double> heights;
  const auto listening = window->onKeyboard([&](double height, double) { heights.push_back(height); });
  field->becomeFirstResponder();
  field->setInputPanel(kit::make<kit::View>(QRectF(0, 0, 320, 216)));
  pass(0.5);
  EXPECT_EQ(window->keyboardHeight(), 216);
  field->setInputPanel(nullptr);
  field->resignFirstResponder();
  pass(0.5);
  EXPECT_THAT(heights, ElementsAre(0, 216, 0, 0));
}

TEST_F(Typing, AGrowingViewSaysItsHeightBeforeItHasIt) {
  auto view = page().add<kit::GrowingTextView>(QRectF(10, 100, 200, 36), 1, 3);
  std::vector<double> told;
  view->on_height = [&](double height) {
    EXPECT_NE(view->frame().height(), height);
    told.push_back(height);
  };
  const double one = view->frame().height();
  view->becomeFirstResponder();
  type("a");
  press(Qt::Key_Return);
  EXPECT_EQ(view->text(), "a\n");
  for (int line = 0; line < 5; ++line) press(Qt::Key_Return);
  ASSERT_EQ(told.size(), 2u) << "three lines at most";
  EXPECT_NEAR(told[1] - told[0], told[0] - one, 1);
  view->setText("");
  EXPECT_EQ(view->frame().height(), one);
}

TEST_F(Typing, AViewWithAnAnswerToReturnTakesNoLineBreak) {
  auto view = page().add<kit::TextView>(QRectF(10, 100, 200, 80));
  int sent = 0;
  view->on_return = [&] { ++sent; };
  view->becomeFirstResponder();
  type("hi");
  press(Qt::Key_Return);
  EXPECT_EQ(view->text(), "hi");
  EXPECT_EQ(sent, 1);
}

}  // namespace
