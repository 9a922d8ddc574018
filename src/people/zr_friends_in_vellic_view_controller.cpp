#include "people/zr_friends_in_vellic_view_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/contact_list.h"
#include "people/g_invite_people_cell_data.h"
#include "people/zr_out_friend_cell.h"
#include "protocol/people.h"
#include "screens/busy.h"
#include "screens/custom_alert_view.h"
#include "screens/open.h"

using kit::localized;

void ZRFriendsInVellicViewController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  peopleList_->stepLength = 10;
  own(*peopleList_);
  const bool isSentence = localized("TKN_SERVER_LANGUAGE_ID") == "en-us" && !isPhoneContact();
  initBasicTitle(isSentence ? localized("TKN_INVITE_SEARCH") + ' ' + name_ + localized("TKN_FRIEND") : name_);
  initLeftButton();
  if (!isPhoneContact()) return start(*peopleList_);
  getRightBtnOnlyWithTitle(localized("TKN_MORE_CONTACTS_UNBIND"));
  screens::work(*this, people::getContacts, [this](const QJsonArray& contacts) {
    contacts_ = contacts;
    start(*peopleList_);
  });
}

void ZRFriendsInVellicViewController::back() {
  const auto left = on_leave;
  PeopleScreen::back();
  if (left) left();
}

PagedScreen::Job ZRFriendsInVellicViewController::ask(const Cursor& from, const QString&) {
  return [from, type = communityType_, isContact = isPhoneContact()] {
    return isContact ? ZRJsonCenter::vl_getrelationContactfollowers(from.number, from.offset, type)
                     : ZRJsonCenter::vl_getrelationfollowers(from.number, from.sinceId, type);
  };
}

bool ZRFriendsInVellicViewController::isLast(const Page& page) const {
  return reply::text(page.data, "havenextpage") == "false";
}

/// Contacts who aren't here follow once all who are have come.
void ZRFriendsInVellicViewController::show(const Page& page) {
  if (!page.isFurther) {
    peopleList_->resetCell();
    matched_.clear();
  }
  if (isPhoneContact()) {
    appendPeople(page.items);
    for (const QJsonValue person : page.items)
      if (const QString name = reply::text(person, "real_name"); !name.isEmpty()) matched_.append(name);
    if (isLast(page)) appendOthers(contactsLeft(), {});
  } else {
    const QJsonObject groups = reply::object(page.data, "list");
    appendPeople(reply::list(groups, "unfollowed"));
    appendOthers(reply::list(groups, "invite"), communityType_);
    appendPeople(reply::list(groups, "followed"));
  }
  const char* nobody = isPhoneContact() ? "TKN_INVITE_NOFRIENDSOFCONTACT" : "TKN_INVITE_NOFRIENDS";
  showNobody("general_nodata.png", localized(nobody).replace("%@", name_));
  peopleList_->reloadCell();
}

void ZRFriendsInVellicViewController::appendPeople(const QJsonArray& people) {
  for (const QJsonValue person : people) {
    auto row = std::make_shared<GInvitePeopleCellData>(person.toObject());
    row->needRealName = true;
    append(row);
  }
}

void ZRFriendsInVellicViewController::appendOthers(const QJsonArray& people, const QString& service) {
  for (const QJsonValue person : people)
    peopleList_->appendCell(std::make_shared<ZROutFriendCell>(person.toObject(), service));
}

QJsonArray ZRFriendsInVellicViewController::contactsLeft() const {
  QJsonArray left;
  for (const QJsonValue contact : contacts_)
    if (!matched_.contains(reply::text(contact, "username"))) left.append(contact);
  return left;
}

// The user's phone number is forgotten, and with it the contacts

void ZRFriendsInVellicViewController::rightClick() {
  auto alert = std::make_shared<CustomAlertView>(
      "", localized("TKN_MORE_UNBIND_ALERT"),
      QStringList{localized("TKN_OK_NEW_PASSWORD"), localized("TKN_CLIP_CAMCEL")});
  alert->on_click = kit::guard(this, [this](int button) {
    if (button == 0) removeUserPhone();
  });
  alert->show();
}

void ZRFriendsInVellicViewController::removeUserPhone() {
  const QJsonObject nothing{{"request", ""}, {"phone", ""}, {"type", "0"}};
  screens::change(
      *this, [nothing] { return ZRJsonCenter::vl_uploadUserContacts(nothing); },
      [this](const Reply& reply) {
        if (!reply.ok() || !reply::flag(reply.data(), "success")) return screens::tellFailure(reply);
        preferences().setStringWithKey("0", "uploadContact");
        back();
      });
}
