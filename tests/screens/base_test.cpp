#include <QSemaphore>
#include <QThread>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/utilities.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "protocol/posts.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/older/utility_messages.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "screens/zr_controller.h"
#include "screens/zr_normal_dialog_static.h"
#include "tests/support/signed_in_walk.h"

namespace {

/// One button, which asks the server under the overlay and says what it answered.
struct AskingScreen : ZRController {
  int taps = 0;
  void viewDidLoad() override {
    view()->add<kit::Button>(QRectF(0, 100, 320, 100), [this] {
      ++taps;
      screens::busy(
          *this, [] { return ZRJsonCenter::vl_delPlace("1", "2"); },
          [](const Reply& answer) { ZRUtilities::showMessage(answer.message(), answer.ok()); });
    });
  }
};

class Base : public support::SignedInWalk {
 protected:
  Base() { open(std::make_shared<kit::Screen>()); }

  QString toast() {
    for (const auto& view : walk->window().overlay().subviews())
      if (auto shown = std::dynamic_pointer_cast<ZRNormalDialogStatic>(view); shown && !shown->isHidden())
        return shown->text();
    return {};
  }
  const QPointF button{160, 150};
};

}  // namespace

TEST_F(Base, TheOverlayTakesAllTouchesUntilTheAnswerHasCome) {
  server.fault({{"command", "place_delplace"}, {"do", "refuse"}, {"msg", "Not yours"}, {"seconds", 0.3}});
  auto screen = show<AskingScreen>();
  walk->pass(0.5);
  walk->tap(button);
  walk->tap(button);
  EXPECT_EQ(screen->taps, 1);
  ASSERT_TRUE(walk->until([this] { return toast() == "Not yours"; }));
  walk->pass(2.1);
  EXPECT_EQ(toast(), "");
  walk->tap(button);
  EXPECT_EQ(screen->taps, 2);
}

TEST_F(Base, AScreenThatGoesTakesItsOverlayAlong) {
  server.fault({{"command", "place_delplace"}, {"do", "refuse"}, {"msg", "Not yours"}, {"seconds", 0.3}});
  show<AskingScreen>();
  walk->pass(0.5);
  walk->tap(button);
  auto next = show<AskingScreen>();
  walk->pass(0.5);
  walk->tap(button);
  EXPECT_EQ(next->taps, 1);
}

TEST_F(Base, EachToastHasItsFullTime) {
  screens::showToast("one");
  walk->pass(1.5);
  screens::showToast("two");
  walk->pass(1.5);
  EXPECT_EQ(toast(), "two");
  walk->pass(0.6);
  EXPECT_EQ(toast(), "");
  screens::showToast("three");
  walk->press(Qt::Key_Escape);
  EXPECT_EQ(toast(), "");

  ZRUtilities::showMessage("", true);
  walk->pass(0.1);
  EXPECT_EQ(toast(), "");
  ZRUtilities::showMessage("", false);
  walk->pass(0.1);
  EXPECT_EQ(toast(), kit::localized("TKN_UNKNOWN_ERROR"));

  auto below = show<AskingScreen>();
  walk->pass(0.5);
  screens::showToast("four");
  walk->tap(QPointF(20, 150));
  EXPECT_EQ(below->taps, 1);
}

TEST_F(Base, OnlyTheLastReplyOfAPageIsKeptAndNoneAfterItsRemoval) {
  page_cache::write("a", {{"n", 1}}, account::generation());
  page_cache::write("a", {{"n", 2}}, account::generation());
  page_cache::write("b", {{"n", 3}}, account::generation());
  walk->pass(1);
  EXPECT_FALSE(page_cache::read("a"));
  page_cache::remove("b");
  walk->pass(3);
  ASSERT_TRUE(walk->until([] { return page_cache::read("a").has_value(); }));
  EXPECT_EQ((*page_cache::read("a"))["n"], 2);
  EXPECT_EQ(preferences().getStringWithKey("a"), "[{\"n\":2}]");
  EXPECT_FALSE(page_cache::read("b"));
}

TEST_F(Base, APageThatComesAfterALogoutIsNotKeptForTheNextUser) {
  struct Messages : ZRController {
    QSemaphore answers;
    Job getDataFromWeb(const QJsonObject& request) override {
      return [this, name = request["saveid"].toString()] {
        answers.acquire();
        return Reply{true, {{"rsp", "1"}, {"of", name}}};
      };
    }
  };
  auto screen = show<Messages>();
  screen->getContent({{"saveid", "private"}});
  account::changeAccount([] { session().userID = QString("another"); });
  screen->answers.release();
  ASSERT_TRUE(walk->until([&] { return screen->answers.available() == 0; }));
  screen->getContent({{"saveid", "own"}});
  screen->answers.release();
  ASSERT_TRUE(walk->until([] { return page_cache::read("own").has_value(); }));
  EXPECT_FALSE(page_cache::read("private"));
}

TEST_F(Base, ThePictureOfAnEarlierAddressIsNeverShown) {
  const QJsonValue hot = server.ask("place_hot", {{"num", "2"}, {"offset", "0"}});
  const auto url = [&](int post) { return hot["data"]["data"][post]["s_thumbnail_url"].toString(); };
  server.fault({{"command", "picture"}, {"do", "delay"}, {"seconds", 0.3}, {"times", 1}});
  auto view = kit::make<GImageView>(QRectF(0, 0, 100, 100));
  int arrived = 0;
  view->imageDownFinsished = [&] { ++arrived; };
  walk->window().topScreen()->view()->addSubview(view);
  view->loadImage(url(0));
  server.received();  // the first address is asked for before the second
  view->loadImage(url(1));
  ASSERT_TRUE(walk->until([&] { return arrived == 1; }));
  const QImage second = view->image().image;
  for (int i = 0; i < 50; ++i) {
    walk->pass(1.0 / 60);
    QThread::msleep(10);
  }
  EXPECT_EQ(arrived, 1);
  EXPECT_EQ(view->image().image, second);
}

TEST_F(Base, TheEmojiKeyboardDeletesWholeEmoji) {
  auto field = kit::make<kit::TextField>(QRectF(0, 100, 300, 40));
  walk->window().topScreen()->view()->addSubview(field);
  field->setText("a😀b[哈哈]c");
  for (const char* left : {"a😀b[哈哈]", "a😀b", "a😀", "a", "", ""}) {
    field->select({int(field->text().size()), 0});
    ZRController::delKeyWordOnSelection(*field);
    EXPECT_EQ(field->text(), left);
  }
  field->setText("x[哈哈]y");
  field->select({5, 0});
  ZRController::delKeyWordOnSelection(*field);
  EXPECT_EQ(field->text(), "xy");
  EXPECT_EQ(field->selection().start, 1);
}
