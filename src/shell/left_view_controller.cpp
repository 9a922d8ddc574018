#include "shell/left_view_controller.h"

#include "core/app_state.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/scroll_view.h"
#include "kit/self.h"
#include "messages/open.h"
#include "protocol/messages.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/view_extras.h"
#include "shell/left_ad_panel.h"
#include "shell/left_header.h"
#include "shell/left_menu.h"
#include "shell/struct_view_controller.h"
#include "shell/visitors_strip.h"

void LeftViewController::viewDidLoad() {
  constexpr double wide = 280;  // so much of it is uncovered
  view()->setBackground(kit::Picture::named("left_back_for5.png"));
  scrollView_ =
      view()->add<kit::ScrollView>(view()->bounds().adjusted(0, kit::statusBand, wide - kit::screenWidth, 0));
  scrollView_->scrollsToTop = false;
  scrollView_->setIndicators(false);
  header_ = scrollView_->add<LeftHeader>();
  visitors_ = scrollView_->add<VisitorsStrip>();
  adPanel_ = scrollView_->add<LeftAdPanel>();
  menu_ = scrollView_->add<LeftMenu>();

  header_->clickMyHead = [] { shell::structViewController()->jumpUserProfiles(session().userID()); };
  visitors_->clickVistors = [this] { clickVistors(); };
  adPanel_->on_toggle = [this] { layOut(); };
  menu_->on_choose = [this](int item) { clickMenu(item); };
  ownNews_ = ownNews().add([this](const OwnNews& news) {
    if (!news.name.isNull()) updateUserName(news.name);
    if (!news.avatar.isNull()) updateUserHeaderImage(news.avatar);
  });
  changeUser();
}

void LeftViewController::changeUser() {
  header_->showStored();
  visitors_->show({}, 0);
  adPanel_->show({});
  layOut();
  setPrivatemsgnum(0);
  updateLeftPageReqFirst();
  privateMessages_ = messages::receiveMessages(kit::guard(this, [this](int unread) { setPrivatemsgnum(unread); }));
}

void LeftViewController::layOut() {
  double y = 109;
  const auto place = [&y](kit::View& part, double high) {
    if (part.isHidden()) return;
    part.setFrame({part.x(), y, part.width(), part.height()});
    y += high;
  };
  place(*visitors_, visitors_->height() + 8);
  place(*adPanel_, adPanel_->visibleHeight());
  place(*menu_, LeftMenu::used);
  if (!adPanel_->isADOpen()) y += LeftAdPanel::covered;
  scrollView_->setContentSize({scrollView_->width(), y + 20});
}

// What the server knows of the user

void LeftViewController::updateLeftPageReq() {
  constexpr double seconds = 300;
  const int visitors = appState().visitor.toInt();
  if (kit::now() - updatePageStart_ > seconds || (visitors > 0 && visitors != visitornum_))
    updateLeftPageReqFirst();
}

void LeftViewController::updateLeftPageReqFirst() {
  updatePageStart_ = kit::now();
  screens::work(*this, ZRJsonCenter::vl_v2message_newmessage, [this](const Reply& reply) {
    if (reply.ok() && reply.data().isObject()) showPage(reply.data().toObject());
  });
}

void LeftViewController::showPage(const QJsonObject& data) {
  if (reply::has(data, "user")) header_->show(UserDataObject(reply::object(data, "user")));
  if (reply::has(data, "visitors")) {
    visitornum_ = reply::integer(data, "new_visitors_num");
    appState().visitor = "0";
    visitors_->show(reply::list(reply::object(data, "visitors"), "list"), visitornum_);
  }
  adPanel_->show(readAdvertisements(reply::list(reply::object(data, "advs"), "list")));
  layOut();
}

// Unread things

void LeftViewController::setPrivatemsgnum(int unread) {
  privatemsgnum_ = std::min(unread, 100);
  updateMessageNum();
}

void LeftViewController::updateMessageNum() {
  ZRAppState& state = appState();
  menu_->setCount(LeftMenu::Private, QString::number(privatemsgnum_));
  menu_->setCount(LeftMenu::Good, state.good7Num);
  menu_->setCount(LeftMenu::At, state.at7Num);
  menu_->setCount(LeftMenu::Comment, state.comment7Num);
  menu_->setCount(LeftMenu::Notify, state.notify7Num);

  state.badgeNum = privatemsgnum_;
  for (const QString& count : {state.good7Num, state.at7Num, state.comment7Num, state.notify7Num})
    state.badgeNum += count.toInt();
  if (const auto shell = shell::structViewController()) shell->setLeftBtnNum(QString::number(state.badgeNum));
}

// Where it leads

void LeftViewController::clickMenu(int item) {
  struct Reminder {
    int item;
    QString ZRAppState::*count;
    void (StructViewController::*open)(bool refresh);
  };
  static const Reminder reminders[] = {
      {LeftMenu::Good, &ZRAppState::good7Num, &StructViewController::jumpToMessageGoodPage},
      {LeftMenu::At, &ZRAppState::at7Num, &StructViewController::jumpToMessageAtPage},
      {LeftMenu::Comment, &ZRAppState::comment7Num, &StructViewController::jumpToMessageCommentPage},
      {LeftMenu::Notify, &ZRAppState::notify7Num, &StructViewController::jumpToMessageNotifyPage}};

  const auto shell = shell::structViewController();
  for (const Reminder& reminder : reminders) {
    if (reminder.item != item) continue;
    const QString unread = std::exchange(appState().*reminder.count, "");
    ((*shell).*reminder.open)(unread.toInt() > 0);
    updateMessageNum();
  }
  if (item == LeftMenu::Private) shell->jumpToMessagePrivatePage();
  if (item == LeftMenu::Home) {
    shell->jumpHome();
    feed::freshNewEvent();
  }
}

void LeftViewController::clickVistors() {
  shell::structViewController()->jumpToVisitorsPage();
  visitors_->clearVisitorTips();
  visitornum_ = 0;
  appState().visitor = "0";
}

void LeftViewController::updateUserName(const QString& name) { header_->setName(name); }
void LeftViewController::updateUserHeaderImage(const kit::Picture& picture) { header_->setPicture(picture); }
