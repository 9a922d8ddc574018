#include "invite/g_add_friends_view_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "invite/g_add_third_friend_view_controller.h"
#include "invite/g_near_or_hot_people_view_controller.h"
#include "invite/people_search.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "protocol/account.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double entryHeight = 48;

std::shared_ptr<kit::View> addCard(kit::View& head, double y, int entries) {
  auto card = head.add<kit::View>(QRectF(10, y, 300, entries * entryHeight));
  screens::buildImage2(*card, Picture::named("regist_input_back.png"), card->bounds());
  return card;
}

void addEntry(kit::View& card, int row, const char* title, std::function<void()> go) {
  const double y = row * entryHeight;
  if (row > 0) card.add<kit::View>(QRectF(10, y, 290, 0.5))->setBackground(kit::look::hairline);
  auto button = card.add<kit::Button>(QRectF(10, y, 280, entryHeight), std::move(go));
  button->setTitle(localized(title));
  button->setTitleColor(kit::look::secondText);
  button->setFont(kit::font(17));
  button->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  screens::buildImage2(card, Picture::named("new_right_in_btn.png"), {280, y + 19, 6.5, 10})->setTouchable(false);
}

void openPeople(GNearOrHotPeopleViewController::Type type) {
  screens::push(std::make_shared<GNearOrHotPeopleViewController>(type));
}

}  // namespace

void GAddFriendsViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->setEmptyText(localized("TKN_NO_INTEREST"), "fans_nodata.png");
  list_->replaceHeaderWithView(getTableHeaderView());
  own(*list_);
  start(*list_);
  initBasicTitle(localized("TKN_FRIEND_ADD1"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_INVITE_FRIENDS"))->takesReturn = true;
}

std::shared_ptr<kit::View> GAddFriendsViewController::getTableHeaderView() {
  auto head = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 225));
  invite::addPeopleSearch(*head, {0, 0, kit::screenWidth, 45}, "TKN_ADDFRIEND_SEARCH_TIPS");

  const auto elsewhere = addCard(*head, 56, 1);
  addEntry(*elsewhere, 0, "TKN_THIRD_ADD_FRIEND", kit::guard(this, [this] { addFriendView(); }));
  if (preferences().getAddNew() != "new") {
    const double title = kit::textSize(localized("TKN_THIRD_ADD_FRIEND"), kit::font(17)).width();
    imgNew_ =
        screens::buildImage2(*elsewhere, Picture::named("add_friend_new_img_ios7.png"), {title + 20, 15, 32, 18});
    imgNew_->setTouchable(false);
  }

  const auto here = addCard(*head, 114, 2);
  addEntry(*here, 0, "TKN_NEARBY_PEOPLE", [] { openPeople(GNearOrHotPeopleViewController::Near); });
  addEntry(*here, 1, "TKN_ADDFRIEND_HOT", [] { openPeople(GNearOrHotPeopleViewController::Hot); });
  return head;
}

void GAddFriendsViewController::addFriendView() {
  if (imgNew_) imgNew_->setHidden(true);
  shell::hiddenNew();
  preferences().setAddNew("new");
  screens::push(std::make_shared<GAddThirdFriendViewController>());
}

PagedScreen::Job GAddFriendsViewController::ask(const Cursor&, const QString&) {
  return [user = QString(session().userID())] { return ZRJsonCenter::vl_v2_user_comminterest(user); };
}

void GAddFriendsViewController::show(const Page& page) {
  const bool isEnglish = localized("TKN_SERVER_LANGUAGE_ID") == "en-us";
  QString title = reply::text(page.data, isEnglish ? "interest_desc_en" : "interest_desc_cn", "");
  list_->resetCell();
  for (const QJsonValue person : page.items)
    list_->appendCell(login::makeProposedRow(person.toObject(), std::exchange(title, {}), kit::self(this)));
  list_->reloadCell();
}
