#include "invite/g_add_third_friend_view_controller.h"

#include "core/cached_lists.h"
#include "invite/friends_elsewhere.h"
#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "people/open.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;

namespace {

constexpr double rowHeight = 58;

struct Entry {
  const char *comName, *picture, *title;
  const char* name = nullptr;  // of a service
};
constexpr Entry entries[] = {
    {"contact", "tongxulu_pic_ios7.png", "TKN_ADDFRIEND_TONGXULU"},
    {"sina2", "sina_pic_ios7.png", "TKN_ADDFRIEND_SINA", "TKN_LOGIN_SINA"},
    {"qq2", "weibo_pic_ios7.png", "TKN_ADDFRIEND_QQ", "TKN_LOGIN_QQ"},
    {"kaixin2", "kaixin_pic_ios7.png", "TKN_ADDFRIEND_KAIXIN", "TKN_LOGIN_KAIXIN"},
    {"renren2", "renren_pic_ios7.png", "TKN_ADDFRIEND_RENREN", "TKN_LOGIN_RENREN"},
    {"weixin", "weixin_pic_ios7.png", "TKN_ADDFRIEND_WEIXIN"},
};

}  // namespace

void GAddThirdFriendViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_THIRD_ADD_FRIEND"));
  initLeftButton();
  auto page = view()->add<kit::ScrollView>(belowBar());
  page->setContentSize({view()->width(), 11 + rowHeight * std::size(entries)});
  for (int i = 0; i < int(std::size(entries)); ++i) {
    const double top = 11 + i * rowHeight;
    auto row = screens::buildBlankBtn(*page, {0, top, view()->width(), 47}, [this, i] { clikeDetail(i); });
    screens::buildImage2(*row, kit::Picture::named(entries[i].picture), {17, 0, 46, 47});
    row->add<kit::Label>(QRectF(78, 0, 220, 47), localized(entries[i].title), kit::font(17),
                         kit::look::secondText);
  }
}

void GAddThirdFriendViewController::clikeDetail(int index) {
  const Entry& entry = entries[index];
  if (index == 0) return invite::openFriendsInContacts(*this, invite::areContactsMatched());
  if (!entry.name) return invite::inviteByMessenger();
  if (lists::linkedServices().contains(entry.comName))
    people::openFriendsOnService(entry.comName, localized(entry.name));
  else
    login::offerLink({.service = entry.comName, .name = localized(entry.name), .isNewInvite = true}, {});
}
