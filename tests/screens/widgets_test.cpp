#include "kit/phone.h"
#include "resources/resources.h"
#include "screens/older/zr_home_menu_view.h"
#include "screens/older/zr_scroll_item_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"
#include "screens/zr_alert_view.h"
#include "screens/zr_dialog.h"
#include "screens/zr_tab2_view.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Widgets : public Phone {
 protected:
  void SetUp() override { resources::install(); }

  /// All buttons at or below a view, topmost last.
  static std::vector<kit::Button*> buttons(const kit::View& in) {
    std::vector<kit::Button*> found;
    for (const auto& view : in.subviews()) {
      if (auto* button = dynamic_cast<kit::Button*>(view.get())) found.push_back(button);
      for (auto* below : buttons(*view)) found.push_back(below);
    }
    return found;
  }
  void tap(const kit::View& view) { Phone::tap(view.convertTo(nullptr, view.bounds().center())); }
  using Phone::tap;
  void doubleTap(QPointF at) {
    for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease, QEvent::MouseButtonPress,
                            QEvent::MouseButtonRelease}) {
      mouse(type, at);
      pass(0.05);
    }
    pass(0.5);
  }

  QStringList told;
};

TEST_F(Widgets, TabsTellOnlyOfANewChoice) {
  const std::vector<ZRTab2View::Item> items = {{"One", {}, {}}, {"Two", {}, {}}, {"Three", {}, {}}};
  struct Strip {
    const char* name;
    std::function<void(ZRTab2View&)> load;
    bool hearsDouble;
  };
  const std::vector<Strip> strips = {
      {"titles",
       [](ZRTab2View& strip) {
         strip.loadItems({"One", "Two", "Three"});
       },
       false},
      {"large pictures", [&](ZRTab2View& strip) { strip.loadFriendItems(items, 0); }, true},
      {"small pictures", [&](ZRTab2View& strip) { strip.loadItems(items, 0); }, false},
  };
  for (const auto& [name, load, hearsDouble] : strips) {
    auto strip = page().add<ZRTab2View>(QRectF(0, 0, 320, 65));
    strip->didSelectItem = [&](int item) { told << QString("chose %1").arg(item); };
    strip->doubleClickItem = [&](int item) { told << QString("double %1").arg(item); };
    load(*strip);
    told.clear();
    tap({50, 40});
    EXPECT_THAT(told, IsEmpty()) << name;
    tap({160, 40});
    strip->setSelItem(1);
    EXPECT_THAT(told, ElementsAre("chose 1")) << name;
    doubleTap({270, 40});
    EXPECT_EQ(told,
              (hearsDouble ? QStringList{"chose 1", "chose 2", "double 2"} : QStringList{"chose 1", "chose 2"}))
        << name;
    strip->canClick = false;
    tap({50, 40});
    EXPECT_EQ(strip->selectedItem(), hearsDouble || QString(name) == "small pictures" ? 0 : 2) << name;
    strip->removeFromSuperview();
  }
}

TEST_F(Widgets, MenuReachesEveryChoice) {
  for (const int count : {3, 5, 7}) {
    QStringList titles;
    for (int at = 0; at < count; ++at) titles << QString("Choice %1").arg(at);
    auto menu = page().add<ZRHomeMenuView>(QRectF(0, 65, 320, 0), titles);
    menu->selectMenu = [&](int item, const QString& title) { told << QString::number(item) << title; };
    menu->doMenu();
    pass(0.3);
    EXPECT_EQ(menu->frame().top(), 65);
    drag({160, 170}, {160, 80});
    pass(2);
    told.clear();
    tap(*buttons(*menu).back());
    EXPECT_THAT(told, ElementsAre(QString::number(count - 1), titles.last()));
    EXPECT_TRUE(menu->isOpen()) << "its owner closes it";
    tap({20, 300});
    EXPECT_FALSE(menu->isOpen());
    EXPECT_EQ(menu->height(), 0);
    menu->removeFromSuperview();
  }
}

TEST_F(Widgets, EveryAlertCanBeAnswered) {
  const QString release = QString("All that is new in this version. ").repeated(60);
  for (const QString& message : {QString(), QString("Sure?"), release})
    for (const int count : {1, 2, 3}) {
      for (int button = 0; button < count; ++button) {
        auto alert =
            std::make_shared<CustomAlertView>("Title", message, QStringList{"No", "Yes", "Later"}.mid(0, count));
        alert->on_dismiss = [&](int answer) { told << QString::number(answer); };
        alert->show();
        pass(0.5);
        EXPECT_TRUE(window->overlay().bounds().contains(alert->card().frame()));
        told.clear();
        tap(*buttons(alert->card())[size_t(button)]);
        EXPECT_THAT(told, ElementsAre(QString::number(button))) << count << " buttons";
      }
    }
}

TEST_F(Widgets, ANoticeGoesByItself) {
  auto notice = std::make_shared<ZRAlertView>("Title", "Nobody is chosen");
  notice->show();
  pass(1.9);
  EXPECT_TRUE(notice->isShown());
  pass(0.2);
  EXPECT_FALSE(notice->isShown());
}

TEST_F(Widgets, QuestionsHoldTheScreenUntilAnswered) {
  auto below = page().add<kit::Button>(page().bounds(), [this] { told << "below"; });
  const auto answered = [this](int button) { told << QString("answer %1").arg(button); };
  const auto shared = [this](int button, bool friends) {
    told << QString("answer %1%2").arg(button).arg(friends ? " to friends" : "");
  };
  struct Way {
    std::function<void()> ask, answer;
    const char* told;
  };
  const auto press = [this](int button) {
    return [this, button] { tap(*buttons(window->overlay())[size_t(button)]); };
  };
  const std::vector<Way> ways = {
      {[=] {
         screens::showQuestion({{}, "Friends", "Find them?", "No", "Yes"}, answered);
       },
       press(0), "answer 0"},
      {[=] {
         screens::showQuestion({{}, "Friends", "Find them?", "No", "Yes"}, answered);
       },
       press(1), "answer 1"},
      {[=] { screens::showQuestion({}, answered); }, [this] { Phone::press(Qt::Key_Escape); }, "answer 0"},
      {[=] { screens::showShareQuestion("Link it?", false, shared); }, press(1), "answer 1"},
      {[=] { screens::showShareQuestion("Link it?", true, shared); }, press(2), "answer 1 to friends"},
      {[=] { screens::showShareQuestion("Link it?", true, shared); },
       [=] {
         press(0)();
         press(2)();
       },
       "answer 1"},
      {[=] { screens::showShareQuestion("", false, shared); }, press(0), "answer 0"},
  };
  for (const Way& way : ways) {
    told.clear();
    way.ask();
    pass(0.5);
    tap({20, 30});
    way.answer();
    EXPECT_THAT(told, ElementsAre(way.told));
    EXPECT_THAT(window->overlay().subviews(), IsEmpty());
  }
}

TEST_F(Widgets, ALoginCardBlocksNothingBesideIt) {
  page().add<kit::Button>(page().bounds(), [this] { told << "below"; });
  auto card = kit::make<ZRDialog>("Title", QRectF(20, 130, 282, 200), "Message", "Later", "Log in");
  card->okbt->on_tap = [this] { told << "ok"; };
  for (int time = 0; time < 2; ++time) {
    told.clear();
    card->showInView(page());
    pass(0.1);
    tap({20, 500});
    tap(*card->okbt);
    EXPECT_THAT(told, ElementsAre("below", "ok"));
    tap(*card->cancelbt);
    EXPECT_EQ(card->superview(), nullptr);
  }
}

TEST_F(Widgets, AnAvatarShowsNothingOfTheUserBefore) {
  auto head = page().add<ZR7HeadView>(QRectF(10, 30, 48, 48));
  const auto shown = [&] {
    QStringList all;
    const char* const names[] = {"picture", "frame", "vip", "star", "organisation"};
    for (size_t at = 1; at < std::size(names); ++at)
      if (!head->subviews()[at]->isHidden()) all << names[at];
    return all;
  };
  const kit::Picture frame = kit::Picture::named("event_headRect.png");
  head->setHeadData("", {}, "1");
  head->setStar("true", "", "");
  EXPECT_THAT(shown(), ElementsAre("vip"));
  head->setStar("true", "", "YES");
  EXPECT_THAT(shown(), ElementsAre("vip", "organisation"));
  head->setHeadData({}, frame, "1");
  EXPECT_THAT(shown(), ElementsAre("vip", "organisation"));
  head->setHeadData({}, frame, "2");
  head->setStar("TRUE", "1", "yes");
  EXPECT_THAT(shown(), ElementsAre("frame"));
  head->setHeadData({}, frame, {});
  head->setStar("true", "", "");
  head->setHeadData({}, frame, {});  // somebody else without an id
  EXPECT_THAT(shown(), ElementsAre("frame"));
}

TEST_F(Widgets, PicturesTakeTheSizeAskedFor) {
  QImage image(200, 100, QImage::Format_RGB32);
  image.fill(Qt::red);
  const kit::Picture picture(image);
  EXPECT_EQ(screens::scaleToSize(picture, {50, 50}).size(), QSizeF(50, 25));
  const QImage cropped = screens::scaleAndCropToSize(picture, {50, 50}).image;
  EXPECT_EQ(cropped.size(), QSize(50, 50));
  EXPECT_EQ(cropped.pixelColor(25, 2), QColor(Qt::red));
  const QImage fitted = screens::imageByScalingProportionallyToSize(picture, {50, 50}).image;
  EXPECT_EQ(fitted.size(), QSize(50, 50));
  EXPECT_EQ(fitted.pixelColor(25, 2).alpha(), 0);
  EXPECT_EQ(fitted.pixelColor(25, 25), QColor(Qt::red));
}

}  // namespace
