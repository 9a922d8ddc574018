#include "feed/zr_event_view_controller.h"

#include "feed/followed_page.h"
#include "feed/open.h"
#include "feed/topics_page.h"
#include "invite/open.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/zr_tab2_view.h"
#include "square/open.h"

using kit::localized;

constexpr double actionWidth = 48;

void ZREventViewController::viewDidLoad() {
  SetVersion7BgColor();
  topbar_ = view()->add<ZRTab2View>(QRectF(0, 0, view()->width(), screens::TabPage::top));
  topbar_->setImageWidth(20, 20, kit::look::secondText, kit::look::accent);
  topbar_->shadColor = Qt::white;
  topbar_->leaveRoom(actionWidth);
  topbar_->loadFriendItems(
      {{localized("TKN_FRIEND_FOLLOW"), "event_follow_icon_sel_ios7.png", "event_follow_icon_ios7.png"},
       {localized("TKN_EVENT_HOT"), "event_ hot_icon_sel_ios7.png", "event_ hot_icon_ios7.png"},
       {localized("TKN_SPECIAL"), "event_ special_icon_sel_ios7.png", "event_ special_icon_ios7.png"}},
      tab_);
  topbar_
      ->add<kit::Button>(QRectF(topbar_->width() - actionWidth, kit::statusBand, actionWidth,
                                screens::TabPage::top - kit::statusBand),
                         invite::openInvitePage)
      ->setImage(kit::Picture::named("feed_invite"));
  topbar_->didSelectItem = [this](int item) { show(Tab(item)); };
  topbar_->doubleClickItem = [this](int) { refreshPage(); };
  show(tab_);
}

void ZREventViewController::viewWillDisappear(bool animated) {
  BaseViewController::viewWillDisappear(animated);
  feed::stopVideo();
  friends_.withdraw();
}

// Pages

void ZREventViewController::show(Tab tab) {
  screens::silence();
  tab_ = tab;
  for (const Page& page : pages_)
    if (page) page->view()->removeFromSuperview();
  Page& page = pages_[tab];
  if (!page) {
    page = make(tab);
    addChild(page);
  }
  view()->insertSubviewBelow(page->view(), topbar_.get());
}

ZREventViewController::Page ZREventViewController::make(Tab tab) {
  if (tab == Popular) return square::makeSquarePage();
  if (tab == Topics) return std::make_shared<feed::TopicsPage>();
  auto followed = std::make_shared<feed::FollowedPage>();
  followed->on_newest = [this] {
    topbar_->isShowRedIcon(false);
    if (isAppeared()) friends_.ask();
  };
  followed->on_hot_pictures = [this] { selectMenu(Popular); };
  return followed;
}

void ZREventViewController::selectMenu(Tab tab) {
  view();  // with its tabs
  topbar_->setSelItem(tab);
}

void ZREventViewController::refreshPage() {
  if (pages_[tab_]) pages_[tab_]->refreshPage();
}

void ZREventViewController::changeUser() {
  if (!isViewLoaded()) return;
  friends_.withdraw();
  for (Page& page : pages_) {
    if (!page) continue;
    page->view()->removeFromSuperview();
    page->removeFromParent();
    page = nullptr;
  }
  kit::onMain(kit::guard(this, [this] {
    topbar_->cleanTabView(Followed);
    show(Followed);
  }));
}

// What others ask of it

std::shared_ptr<feed::FollowedPage> ZREventViewController::followedPage() const {
  return std::static_pointer_cast<feed::FollowedPage>(pages_[Followed]);
}

QString ZREventViewController::eventid() const {
  const auto followed = followedPage();
  return followed ? followed->eventid() : QString();
}

void ZREventViewController::showNewEventIcon() {
  if (topbar_) topbar_->isShowRedIcon(true);
}

void ZREventViewController::freshNewEvent() {
  if (pages_[Followed]) pages_[Followed]->refreshPage();
}

void ZREventViewController::go2Uploads() {
  go2FollowedView();
  followedPage()->scrollToTop();
}

void ZREventViewController::go2TopicWithClickUrl(const QString& link) {
  selectMenu(Topics);
  std::static_pointer_cast<feed::TopicsPage>(pages_[Topics])->go2TopicWithClickUrl(link);
}
