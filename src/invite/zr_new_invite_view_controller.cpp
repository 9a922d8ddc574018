#include "invite/zr_new_invite_view_controller.h"

#include "core/cached_lists.h"
#include "core/session_info.h"
#include "invite/friends_elsewhere.h"
#include "invite/people_search.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "protocol/people.h"

using kit::localized;

namespace {

enum Row { Contacts, Email = 5, Messenger, communityCount };  // services between them

constexpr struct {
  const char *comName, *img, *name, *desc;
} communities[communityCount] = {
    {"contact", "me_invite_adressbook.png", "TKN_COM_CONTACT", "TKN_CONTACT_DESC"},
    {"sina2", "invite_by_sina.png", "TKN_LOGIN_SINA", "TKN_COMMON_DESC"},
    {"qq2", "invite_by_qq.png", "TKN_LOGIN_QQ", "TKN_COMMON_DESC"},
    {"kaixin2", "invite_by_kaixin.png", "TKN_LOGIN_KAIXIN", "TKN_COMMON_DESC"},
    {"renren2", "invite_by_renren.png", "TKN_LOGIN_RENREN", "TKN_COMMON_DESC"},
    {"email", "invite_by_email.png", "TKN_COM_EMAIL", "TKN_EMAIL_DESC"},
    {"weixin", "wxShareIcon_select.png", "TKN_INVITE_WEIXIN", "TKN_EMAIL_DESC"},
};

QJsonObject proposed(const QJsonValue& data) { return reply::object(data, "recommend_user"); }

}  // namespace

void ZRNewInviteViewController::viewDidLoad() {
  SetVersion7BgColor();
  peopleList_ = view()->add<GTableViewV2>(belowBar());
  peopleList_->separator = kit::look::hairline;
  auto head = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 48));
  invite::addPeopleSearch(*head, head->bounds(), "TKN_INVITE_SEARCH_PERSON");
  peopleList_->replaceHeaderWithView(head);
  showCommunities();
  own(*peopleList_);
  start(*peopleList_);
  initBasicTitle(localized("TKN_INVITE"));
  initLeftButton();
}

// The ways, at the top

bool ZRNewInviteViewController::areContactsLinked() const {
  return invite::areContactsMatched() || reply::number(friendsCounts_, "contact") != 0;
}

QJsonObject ZRNewInviteViewController::community(int row) const {
  const auto& [comName, img, name, desc] = communities[row];
  const bool isLinked = row == Contacts ? areContactsLinked() : lists::linkedServices().contains(comName);
  return {{"img", img},
          {"name", localized(name)},
          {"desc", localized(desc)},
          {"linked", isLinked ? "1" : "0"},
          {"count", isLinked ? reply::text(friendsCounts_, comName, "0") : "0"}};
}

void ZRNewInviteViewController::showCommunities() {
  auto& rows = peopleList_->dataArray;
  rows.resize(std::max<size_t>(rows.size(), communityCount));
  for (int i = 0; i < communityCount; ++i)
    rows[size_t(i)] = people::makeCommunityRow(community(i), i + 1 == communityCount);
  peopleList_->reloadCell();
}

void ZRNewInviteViewController::didSelectRow(int row, PagedList&) {
  if (row >= communityCount) return;  // people open by themselves
  if (row == Contacts)
    invite::openFriendsInContacts(*this, areContactsLinked(),
                                  kit::guard(this, [this] { peopleList_->refreshTable(false); }));
  else if (row == Email)
    people::openContacts();
  else if (row == Messenger)
    invite::inviteByMessenger();
  else
    openService(row);
}

void ZRNewInviteViewController::openService(int row) {
  const QString service = communities[row].comName, name = localized(communities[row].name);
  if (lists::linkedServices().contains(service))
    people::openFriendsOnService(service, name, kit::guard(this, [this] { showCommunities(); }));
  else
    login::openLink({.service = service, .name = name, .isNewInvite = true}, kit::self(this));
}

void ZRNewInviteViewController::linkDone(bool, const QString&) { showCommunities(); }

// People below them

PagedScreen::Job ZRNewInviteViewController::ask(const Cursor& from, const QString&) {
  const int offset = from.isFirst() ? 0 : from.offset.toInt() - communityCount;
  return [offset = QString::number(offset), latitude = session().getLat(), longitude = session().getLon()] {
    return ZRJsonCenter::vl_getnewfriends("10", offset, latitude, longitude);
  };
}

bool ZRNewInviteViewController::isLast(const Page& page) const {
  const QJsonObject people = proposed(page.data);
  return reply::list(people, "data").isEmpty() || reply::text(people, "havenextpage") == "false";
}

void ZRNewInviteViewController::show(const Page& page) {
  if (!page.isFurther) {
    friendsCounts_ = reply::object(page.data, "new_friends");
    peopleList_->resetCell();
    showCommunities();
  }
  for (const QJsonValue person : reply::list(proposed(page.data), "data"))
    peopleList_->appendCell(people::makeProposedRow(person.toObject(), kit::self(this)));
  peopleList_->reloadCell();
}
