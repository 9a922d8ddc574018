#include "shell/struct_view_controller.h"

#include "core/account.h"
#include "core/app_state.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/window.h"
#include "messages/open.h"
#include "profile/open.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "screens/zr_msg_num_view.h"
#include "shell/fan_pop_view.h"
#include "shell/left_view_controller.h"
#include "shell/right_view_controller.h"
#include "square/open.h"

using kit::Picture;

StructViewController::StructViewController()
    : leftViewController(std::make_shared<LeftViewController>()),
      rightViewController(std::make_shared<RightViewController>()) {
  leavable = false;
  followAccount();
}

StructViewController::~StructViewController() = default;

// Building

void StructViewController::viewDidLoad() {
  login_ = account::generation();
  navController = std::make_shared<kit::Navigation>(feed::makeHome());
  navController->swipeBack = false;  // a drag opens the drawers
  addChild(navController);
  navController->view()->setFrame(view()->bounds());
  navController->view()->setBackground(Qt::black);
  view()->addSubview(navController->view());
  buildButtons();  // the drawers count into their badges
  for (const auto& drawer : std::vector<std::shared_ptr<Screen>>{leftViewController, rightViewController}) {
    addChild(drawer);
    drawer->view()->setFrame(view()->bounds());
    view()->insertSubview(drawer->view(), 0);
  }
  uncover(CentreSlide::InPlace);
  buildSlide();
}

void StructViewController::buildButtons() {
  kit::View& centre = *navController->view();
  const double high = centre.height(), wide = centre.width();
  for (const auto& [name, x] : {std::pair("path_shadow_left.png", -35.0), {"path_shadow_right.png", wide}})
    screens::buildImage2(centre, Picture::named(name), {x, 0, 35, high})->setTouchable(false);

  leftNum_ = addSideButton({11, high - 43, 32, 33}, "event_left_btn.png", {20, -5},
                           &StructViewController::action_go2LeftVC);
  rightNum_ = addSideButton({277, high - 43, 32, 33}, "event_right_btn.png", {-5, -5},
                            &StructViewController::action_go2FriendVC);

  auto camera = centre.add<kit::Button>(QRectF(132.5, high - 65, 55, 55), [this] { action_go2CameraVC(); });
  camera->setBackgroundImage(Picture::named("event_middle_btn.png"));
  camera->addGesture(std::make_shared<kit::LongPressGesture>(
      [this](kit::Gesture::State state) {
        if (state == kit::Gesture::State::Began) cameraFromFile();
      },
      0.6));
}

std::shared_ptr<ZRMsgNumView> StructViewController::addSideButton(QRectF place, const char* picture, QPointF badge,
                                                                  void (StructViewController::*tapped)()) {
  constexpr double finger = 8;  // that much around it counts as well
  auto button = navController->view()->add<kit::Button>(place.adjusted(-finger, -finger, finger, finger),
                                                        [this, tapped] { (this->*tapped)(); });
  button->setImage(Picture::named(picture));
  return button->add<ZRMsgNumView>(badge + QPointF(finger, finger));
}

// The drawers

void StructViewController::buildSlide() {
  slide_ = std::make_shared<CentreSlide>(*navController->view());
  resetBtn_ = screens::buildBlankBtn(*navController->view(), [this] { restoreViewLocation(); });
  resetBtn_->setHidden(true);
  slide_->on_uncover = [this](CentreSlide::Place drawer) { uncover(drawer); };
  slide_->on_leave = [this](CentreSlide::Place to) {
    showStatusBand(to != CentreSlide::InPlace);
    if (to == CentreSlide::InPlace) return;
    navController->view()->bringToFront(resetBtn_.get());
    resetBtn_->setHidden(false);
    if (to == CentreSlide::RightOpen && appState().fans7Num.toInt() > 0) rightViewController->changeFansView();
  };
  slide_->on_rest = [this](CentreSlide::Place at) { resetBtn_->setHidden(at == CentreSlide::InPlace); };

  auto pan = std::make_shared<kit::PanGesture>([this](kit::PanGesture& pan) { slide_->drag(pan); },
                                               kit::PanGesture::Axis::Horizontal);
  pan->should_begin = [this] {
    const auto page = std::dynamic_pointer_cast<BaseViewController>(navController->top());
    return page && page->isDraggable();
  };
  navController->view()->addGesture(pan);
}

/// Only the drawer that comes into sight is there to be drawn and touched.
void StructViewController::uncover(CentreSlide::Place drawer) {
  if (drawer != CentreSlide::InPlace) screens::silence();
  if (drawer == CentreSlide::LeftOpen) leftViewController->updateLeftPageReq();
  leftViewController->view()->setHidden(drawer != CentreSlide::LeftOpen);
  rightViewController->view()->setHidden(drawer != CentreSlide::RightOpen);
}

void StructViewController::openOrClose(CentreSlide::Place drawer) {
  slide_->slideTo(slide_->place() == drawer ? CentreSlide::InPlace : drawer);
}

void StructViewController::action_go2LeftVC() { openOrClose(CentreSlide::LeftOpen); }
void StructViewController::action_go2FriendVC() { openOrClose(CentreSlide::RightOpen); }
void StructViewController::restoreViewLocation() { slide_->slideTo(CentreSlide::InPlace); }

void StructViewController::popRootLeft() {
  screens::navController()->popTo(this, false);
  navController->popToRoot(false);
  slide_->slideTo(CentreSlide::LeftOpen);
}

void StructViewController::goBack() {
  slide_->place() == CentreSlide::InPlace ? navController->popToRoot(false) : restoreViewLocation();
}

void StructViewController::showStatusBand(bool light) {
  if (kit::Window* window = view()->phoneWindow())
    window->setStatusBand(true, light ? kit::Window::StatusStyle::Light : kit::Window::StatusStyle::Dark);
}

void StructViewController::viewWillAppear(bool animated) {
  ZRController::viewWillAppear(animated);
  showStatusBand(slide_->place() != CentreSlide::InPlace);
}

void StructViewController::viewWillDisappear(bool animated) {
  ZRController::viewWillDisappear(animated);
  showStatusBand(false);
}

// Pages

void StructViewController::jumpHome() {
  navController->popToRoot(false);
  restoreViewLocation();
}

void StructViewController::showPage(const Page& page) {
  navController->popToRoot(false);
  navController->push(page, false);
  restoreViewLocation();
}

void StructViewController::jumpTo(Page& page, Page (*make)(), bool refresh) {
  if (!page) page = make();
  showPage(page);
  if (refresh) page->refreshPage();
  session().addAction("LeftViewController", page->className());
}

void StructViewController::jumpUserProfiles(const QString& userId) {
  if (std::exchange(profileOf_, userId) != userId) userProfilesView_ = nullptr;
  if (!userProfilesView_) userProfilesView_ = profile::makeOwnHomePage(userId);
  showPage(userProfilesView_);
}

void StructViewController::jumpToMessageAtPage(bool refresh) {
  jumpTo(messageAtView_, messages::makeMessageAtPage, refresh);
}
void StructViewController::jumpToMessageNotifyPage(bool refresh) {
  jumpTo(messageNotifyView_, messages::makeMessageNotifyPage, refresh);
}
void StructViewController::jumpToMessageCommentPage(bool refresh) {
  jumpTo(messageCommentView_, messages::makeMessageCommentPage, refresh);
}
void StructViewController::jumpToMessageGoodPage(bool refresh) {
  jumpTo(messageGoodView_, messages::makeMessageGoodPage, refresh);
}
void StructViewController::jumpToMessagePrivatePage() {
  jumpTo(privateView_, messages::makeMessagePrivatePage, false);
}
void StructViewController::jumpToVisitorsPage() { jumpTo(visitorsView_, profile::makeVisitorsPage, true); }

void StructViewController::jumpToSpaecialADPage(const square::Topic& topic) {
  const Page page = square::makeTopicPage(topic);
  showPage(page);
  session().addAction("LeftViewController", page->className());
}

/// Accounts may be added and switched while the main screens are open.
void StructViewController::followAccount() {
  const auto later = [] {
    if (const auto shell = shell::structViewController()) shell->changeUser();
  };
  [[maybe_unused]] static const bool once = (account::onChange([later] { kit::onMain(later); }), true);
}

void StructViewController::changeUser() {
  if (std::exchange(login_, account::generation()) == account::generation()) return;
  for (Page* page : {&userProfilesView_, &messageAtView_, &messageCommentView_, &messageGoodView_,
                     &messageNotifyView_, &visitorsView_, &privateView_})
    *page = nullptr;
  navController->popToRoot(false);
  leftViewController->changeUser();
  rightViewController->changeUser();
  addPopView({});
}

// Badges and news

void StructViewController::setLeftBtnNum(const QString& count) { leftNum_->LoadView(count); }
void StructViewController::setRightBtnNum(const QString& count) { rightNum_->LoadView(count); }

void StructViewController::addPopView(const QVariantMap& fan) {
  if (!popView_ && fan.isEmpty()) return;
  if (!popView_) {
    kit::View& centre = *navController->view();
    popView_ = kit::make<FanPopView>(QPointF(160, centre.height() - 101));
    centre.insertSubviewBelow(popView_, resetBtn_.get());
  }
  popView_->show(fan);
}

namespace shell {

void openTopicPage(const square::Topic& topic) {
  if (const auto screens = structViewController()) screens->jumpToSpaecialADPage(topic);
}

void closeDrawers() {
  if (const auto screens = structViewController()) screens->restoreViewLocation();
}

std::shared_ptr<StructViewController> structViewController() {
  kit::Navigation* stack = screens::navController();
  const auto shell = stack ? stack->find<StructViewController>() : nullptr;
  if (shell) shell->view();  // it may lie under another screen and not have shown itself yet
  return shell;
}

}  // namespace shell
