#include "shell/older/zr_home_view_controller.h"

#include "camera/open.h"
#include "core/account.h"
#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/push.h"
#include "kit/self.h"
#include "messages/older/open.h"
#include "messages/open.h"
#include "profile/older/open.h"
#include "profile/open.h"
#include "protocol/places.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/older/open.h"
#include "square/open.h"

using Tab = ZRCustomTabbar;

void ZRHomeViewController::viewDidLoad() {
  view()->setBackground(Qt::black);
  tabbar_ = view()->add<ZRCustomTabbar>(QPointF(0, view()->height() - 50));
  tabbar_->customTabbarItemClicked = [this](int tab) { click(tab); };
  tabbar_->cameraFromFile = [] { camera::openCamera({.fromFile = true}); };
  select(Tab::Feed);
  if (is_guide) setFirstGuide();
  ZRLocationFinder::sharedZRLocationFinder().startUpdateLocationNew(kit::self(this));
}

void ZRHomeViewController::viewDidAppear(bool animated) {
  ZRController::viewDidAppear(animated);
  if (appState().badgeNum > 0) tabbar_->addCustomBadge(Tab::Messages, QString::number(appState().badgeNum));
}

std::shared_ptr<kit::Screen> ZRHomeViewController::makePage(int tab) const {
  switch (tab) {
    case Tab::Square:
      return square::makeOlderSquarePage();
    case Tab::Messages:
      return messages::makeMessageCentre();
    case Tab::Me:
      return profile::makeMePage();
  }
  return feed::makeHome();
}

// Tabs

void ZRHomeViewController::select(int tab) {
  std::shared_ptr<kit::Screen>& page = pages_[size_t(tab)];
  if (!page) page = makePage(tab);
  for (const auto& other : pages_) {
    if (!other || other == page) continue;
    other->view()->removeFromSuperview();
    other->removeFromParent();
  }
  if (guide_) guide_->removeFromSuperview();
  addChild(page);
  page->view()->setFrame(view()->bounds().adjusted(0, 0, 0, -tabbar_->height()));
  view()->insertSubviewBelow(page->view(), tabbar_.get());
  tabbar_->setSelectedIndex(tab);
  setGuide(tab);
}

void ZRHomeViewController::click(int tab) {
  constexpr double doubleTap = 0.7;
  constexpr int squareStaysFresh = 7200;
  if (tab != Tab::Feed) screens::silence();
  if (tab == Tab::Camera) return camera::openCamera();
  select(tab);

  const auto refresh = [&] {
    if (const auto page = std::dynamic_pointer_cast<BaseViewController>(pages_[size_t(tab)])) page->refreshPage();
  };
  const QDateTime now = QDateTime::currentDateTime(), last = session().lastLaunch();
  if (tab == Tab::Feed) {
    const bool isSecond = kit::now() - lastTime_ <= doubleTap;
    lastTime_ = isSecond ? never : kit::now();
    if (isSecond) feed::freshNewEvent();
  }
  if (tab == Tab::Square && last.secsTo(now) > squareStaysFresh) {
    session().lastLaunch = now;
    refresh();
  }
  if (tab == Tab::Messages && appState().badgeNum > 0) {
    refresh();
    cleanNewMail();
  }
  if (tab == Tab::Me && appState().visitor.toInt() > 0) {
    refresh();
    removeNewVisitor();
  }
}

// Guides

std::shared_ptr<kit::Button> ZRHomeViewController::addGuide(kit::View& page, const char* picture) {
  auto guide = page.add<kit::Button>(QRectF(0, 0, view()->width(), view()->height()));
  guide->setBackgroundImage(kit::Picture::named(picture));
  return guide;
}

/// Only the camera in the bar leads on.
void ZRHomeViewController::setFirstGuide() {
  if (guide_) guide_->removeFromSuperview();
  guide_ = addGuide(*view(), "first_login_guide.png");
  guide_->add<kit::Button>(QRectF(128, view()->height() - 50, 64, 50), [this] {
    is_guide = false;
    std::exchange(guide_, nullptr)->removeFromSuperview();
    camera::openCamera();
  });
}

/// Once for each tab.
void ZRHomeViewController::setGuide(int tab) {
  static constexpr std::pair<const char*, const char*> guides[] = {{"GUIDE_HOME345678", "event_guide.png"},
                                                                   {"GUIDE_PLACE345678", "guide_place_new.png"},
                                                                   {},
                                                                   {"GUIDE_MESSAGE34567", "message_guide.png"},
                                                                   {"GUIDE_MINE34567", "mine_guide.png"}};
  const auto& [key, picture] = guides[tab];
  if (!preferences().getStringWithKey(key).isNull()) return;
  preferences().setStringWithKey("1", key);
  // The feed's goes with the tab, the others are there again with their page.
  const auto guide = addGuide(tab == Tab::Feed ? *view() : *pages_[size_t(tab)]->view(), picture);
  guide->on_tap = [self = guide.get()] { self->removeFromSuperview(); };
  if (tab == Tab::Feed) guide_ = guide;
}

// Badges

void ZRHomeViewController::cleanNewMail() {
  tabbar_->addCustomBadge(Tab::Messages, "");
  kit::push::setBadge(0);
  appState().badgeNum = 0;
  appState().msType = 1;
}

void ZRHomeViewController::removeNewVisitor() {
  appState().visitor = QString();
  tabbar_->addCustomBadge(Tab::Me, "");
}

// Where the user is

void ZRHomeViewController::isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate&) {
  if (fix.latitude() == 0 || fix.longitude() == 0) return;
  const auto decimal = [](double degrees) { return QString::number(degrees, 'f', 6); };
  account::work(
      [latitude = decimal(fix.latitude()), longitude = decimal(fix.longitude())] {
        return ZRJsonCenter::vl_location_locdesc(latitude, longitude, "false");
      },
      [](const Reply& reply) {
        session().locationDes = reply.ok() ? reply::text(reply.data(), "locdesc") : QString();
      });
}
