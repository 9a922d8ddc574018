#include "tests/kit/phone.h"

using namespace kit;

namespace {

QStringList told;

struct Page : Screen {
  explicit Page(QString name, std::function<void(Page&)> loaded = {}) : loaded_(std::move(loaded)) {
    title = name;
  }
  void viewDidLoad() override {
    told << title + " loaded";
    if (loaded_) loaded_(*this);
  }
  void viewWillAppear(bool) override { told << title + " comes"; }
  void viewDidAppear(bool) override { told << title + " came"; }
  void viewWillDisappear(bool) override { told << title + " goes"; }
  void viewDidDisappear(bool) override { told << title + " went"; }
  std::function<void(Page&)> loaded_;
};

class Pages : public Phone {
 protected:
  Pages() { told.clear(); }
  ~Pages() override { window->setRoot({}); }
  std::string take() { return std::exchange(told, {}).join(", ").toStdString(); }
  std::shared_ptr<Navigation> stack = std::make_shared<Navigation>();
};

TEST_F(Pages, OnlyThePageInSightIsLoaded) {
  stack->push(std::make_shared<Page>("launch"), false);
  stack->push(std::make_shared<Page>("guide"), false);
  EXPECT_EQ(take(), "");
  window->setRoot(stack);
  EXPECT_EQ(take(), "guide loaded, guide comes, guide came");
  stack->pop(false);
  EXPECT_EQ(take(), "launch loaded, guide goes, launch comes, guide went, launch came");
}

TEST_F(Pages, PushAndPopInMotion) {
  stack->push(std::make_shared<Page>("a"), false);
  window->setRoot(stack);
  take();
  const auto b = std::make_shared<Page>("b");
  stack->push(b);
  EXPECT_EQ(take(), "b loaded, a goes, b comes");
  pass(0.5);
  EXPECT_EQ(take(), "a went, b came");
  EXPECT_EQ(b->navigation(), stack.get());
  EXPECT_EQ(window->topScreen(), b);
  EXPECT_EQ(stack->pop(), b);
  stack->push(std::make_shared<Page>("c"));  // while b is still on its way out
  pass(0.5);
  EXPECT_EQ(take(), "b goes, a comes, c loaded, b went, a came, a goes, c comes, a went, c came");
  EXPECT_EQ(stack->pop()->title, "c");
  pass(0.5);
  EXPECT_EQ(stack->pop(), nullptr) << "the root stays";
}

TEST_F(Pages, APageMayPushAndPopWhileItLoads) {
  stack->push(std::make_shared<Page>("launch",
                                     [&](Page&) {
                                       stack->push(std::make_shared<Page>(
                                                       "home",
                                                       [&](Page& home) {
                                                         stack->push(std::make_shared<Page>("news"), false);
                                                         stack->remove(&home);
                                                       }),
                                                   false);
                                     }),
              false);
  window->setRoot(stack);
  EXPECT_EQ(take(), "launch loaded, home loaded, news loaded, news comes, news came");
  EXPECT_EQ(stack->screens().size(), 2u);
}

TEST_F(Pages, ASwipeFromTheEdgeGoesBackIfItGoesFarEnough) {
  stack->push(std::make_shared<Page>("a"), false);
  window->setRoot(stack);
  const auto b = std::make_shared<Page>("b");
  stack->push(b, false);
  pass(0.5);
  take();
  pull({5, 300}, {80, 300}, 40);
  pass(0.3);
  mouse(QEvent::MouseButtonRelease, {80, 300});
  pass(0.5);
  EXPECT_EQ(stack->top(), b);
  EXPECT_TRUE(b->isAppeared());
  EXPECT_EQ(b->view()->frame().x(), 0);
  drag({150, 300}, {300, 300});
  pass(0.5);
  EXPECT_EQ(stack->top(), b) << "not from the middle";
  b->leavable = false;
  drag({5, 300}, {300, 300});
  press(Qt::Key_Escape);
  pass(0.5);
  EXPECT_EQ(stack->top(), b);
  b->leavable = true;
  drag({5, 300}, {300, 300});
  pass(0.5);
  EXPECT_EQ(stack->top()->title, "a");
  EXPECT_TRUE(stack->top()->isAppeared());
  EXPECT_FALSE(b->isAppeared());
}

TEST_F(Pages, ASwipeLeadsWhereThePageGoesBackTo) {
  struct Page : kit::Screen {
    std::function<void()> back;
    void goBack() override { back ? back() : Screen::goBack(); }
  };
  const auto root = std::make_shared<Page>(), middle = std::make_shared<Page>(), top = std::make_shared<Page>();
  int asked = 0;
  const std::pair<std::function<void()>, std::shared_ptr<kit::Screen>> ways[] = {
      {[&] { stack->popToRoot(); }, root}, {[&] { stack->pop(); }, middle}, {[&] { ++asked; }, top}};
  window->setRoot(stack);
  for (const auto& [back, end] : ways) {
    stack->setScreens({root, middle, top});
    top->back = back;
    pass(0.5);
    drag({5, 300}, {300, 300});
    pass(1);
    EXPECT_EQ(stack->top(), end);
    EXPECT_EQ(end->view()->frame().x(), 0);
    for (const auto& each : {root, middle, top}) EXPECT_EQ(each->isAppeared(), each == end);
  }
  EXPECT_EQ(asked, 1);
}

TEST_F(Pages, PagesThatChangeUnderTheFingerAreNotLostByTheSwipe) {
  const auto a = std::make_shared<Page>("a"), b = std::make_shared<Page>("b"), c = std::make_shared<Page>("c");
  const std::vector<std::pair<std::function<void()>, std::shared_ptr<Page>>> changes = {
      {[&] { press(Qt::Key_Escape); }, a}, {[&] { stack->push(c); }, c}, {[&] { stack->remove(a.get()); }, b}};
  window->setRoot(stack);
  for (const auto& [change, top] : changes) {
    stack->setScreens({a, b});
    pass(0.5);
    pull({5, 300}, {200, 300});
    change();
    mouse(QEvent::MouseMove, {220, 300});
    mouse(QEvent::MouseButtonRelease, {300, 300});
    pass(0.5);
    EXPECT_EQ(stack->top(), top);
    EXPECT_EQ(top->view()->frame().x(), 0);
    for (const auto& each : {a, b, c}) EXPECT_EQ(each->isAppeared(), each == top) << each->title.toStdString();
  }
}

TEST_F(Pages, EscapeGoesBack) {
  stack->push(std::make_shared<Page>("a"), false);
  window->setRoot(stack);
  stack->push(std::make_shared<Page>("b"), false);
  stack->present(std::make_shared<Page>("over"));
  pass(0.5);
  const auto step = [&] {
    press(Qt::Key_Escape);
    pass(0.5);
    return window->topScreen()->title;
  };
  EXPECT_EQ(window->topScreen()->title, "over");
  EXPECT_EQ(step(), "b");
  EXPECT_EQ(step(), "a");
  EXPECT_EQ(step(), "a");
  stack->present(std::make_shared<Page>("over"), false);
  stack->popToRoot(false);
  EXPECT_EQ(window->topScreen()->title, "a");
}

TEST_F(Pages, APresentedScreenCoversAll) {
  const auto a = std::make_shared<Page>("a");
  stack->push(a, false);
  window->setRoot(stack);
  take();
  bool shown = false, closed = false;
  const auto over = std::make_shared<Page>("over");
  a->present(over, true, [&] { shown = true; });
  EXPECT_EQ(take(), "over loaded, a goes, over comes");
  pass(0.5);
  EXPECT_TRUE(shown);
  EXPECT_EQ(take(), "a went, over came");
  EXPECT_EQ(a->presented(), over.get());
  over->dismiss(true, [&] { closed = true; });
  pass(0.5);
  EXPECT_TRUE(closed);
  EXPECT_EQ(take(), "over goes, a comes, over went, a came");
  EXPECT_EQ(a->presented(), nullptr);
}

TEST_F(Pages, AChildAppearsWithItsView) {
  const auto home = std::make_shared<Page>("home");
  const auto tab = std::make_shared<Page>("tab");
  home->addChild(tab);
  window->setRoot(home);
  take();
  home->view()->addSubview(tab->view());
  EXPECT_EQ(take(), "tab loaded, tab comes, tab came");
  tab->view()->removeFromSuperview();
  EXPECT_EQ(take(), "tab goes, tab went");
}

}  // namespace
