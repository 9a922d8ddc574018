#include "profile/user_page.h"

#include "core/location_finder.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "messages/open.h"
#include "people/open.h"
#include "profile/large_avatar.h"
#include "profile/open.h"
#include "profile/zr_me_more_image_view_controller.h"
#include "protocol/people.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/follow.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "square/open.h"

using kit::localized;

void UserPage::viewDidLoad() {
  listening_ = {personNews().add([this](const PersonNews& news) { hearOfPerson(news); }),
                ownNews().add([this](const OwnNews& news) {
                  if (isMe()) hear(news);
                })};
}

bool UserPage::isMe() const { return !userID.isEmpty() && userID == session().userID(); }

// Loading

bool UserPage::reloadTableWithData(const QString& list) {
  if (isMe()) ZRLocationFinder::sharedZRLocationFinder().startUpdateLocationNew({});  // for the next time
  return PagedScreen::reloadTableWithData(list);
}

bool UserPage::takeSummary(const QJsonValue& data) {
  if (reply::text(data, "is_find") == "false") {
    const QString name = kit::isEnglish() && !display_name.isEmpty() ? ": " + display_name : QString();
    screens::showToast(localized("TKN_VELLIC_NOUSER") + name);
    return false;
  }
  profileData = UserSummary(reply::object(data, "UserSummary"));
  if (userID.isEmpty()) userID = profileData.text("id");
  updateUserInfo();
  return true;
}

Reply UserPage::partOfHome(const char* part, Reply home) {
  QJsonObject data = reply::object(home.data(), part);
  for (const char* key : {"is_find", "UserSummary", "Visitor"}) data[key] = home.data()[key];
  home.json["data"] = data;
  return home;
}

void UserPage::hearOfPerson(const PersonNews& news) {
  if (profileData.isEmpty()) return;
  if (news.id == userID) {
    if (news.isFollowed && *news.isFollowed != profileData.isFollowed()) {
      profileData.set("is_follow", *news.isFollowed);
      profileData.add("fan_count", *news.isFollowed ? 1 : -1);
    }
    if (news.isBlocked) profileData.set("is_block", *news.isBlocked);
  } else if (isMe() && news.isFollowed) {
    profileData.add("followee_count", *news.isFollowed ? 1 : -1);
  }
  updateUserInfo();
}

// What one does with the person

bool UserPage::isSignedIn() {
  const bool isIn = !session().userID().isEmpty();
  if (!isIn) login::askToLogIn();
  return isIn;
}

void UserPage::goTOFans() {
  if (isSignedIn()) people::openFans(userID);
}

void UserPage::goTOFollowers() {
  if (isSignedIn()) people::openFollows(userID);
}

void UserPage::doFollow() {
  if (isSignedIn()) screens::follow(*this, profileData.data(), !profileData.isFollowed());
}

bool UserPage::mayWrite() {
  if (!isSignedIn()) return false;
  const bool may = profileData.mayGetMessages();
  if (!may) screens::showToast(localized("TKN_TAKES_NO_MESSAGES").replace("%@", profileData.text("display_name")));
  return may;
}

void UserPage::gotoMessage() {
  if (mayWrite()) messages::openConversation(userID, profileData.text("display_name"));
}

/// Those who haven't been here for long are shaken awake instead.
void UserPage::wave() {
  if (isAsleep()) return isSignedIn() ? shakeAwake() : void();
  if (!mayWrite()) return;
  screens::change(
      *this, [id = userID] { return ZRJsonCenter::vl_wavePeople(id); },
      [this](const Reply& reply) {
        if (reply::text(reply.data(), "data") != "SUCCESS") return screens::tellFailure(reply);
        screens::showToast(localized("TKN_WAVE_PEOPLE").replace("%@", profileData.text("display_name")));
      });
}

void UserPage::shakeAwake() {
  screens::change(
      *this, [id = userID] { return ZRJsonCenter::vl_waveZombieShake(id); },
      [this](const Reply& reply) {
        const QString said = reply::text(reply.data(), "msg");
        const bool isAwake = reply::text(reply.data(), "status") == "1";
        if (isAwake) profileData.set("is_zombie", true), profileData.set("zombie_activity", false);
        if (!said.isEmpty()) return screens::showToast(said);
        if (!isAwake) screens::tellFailure(reply);
      });
}

void UserPage::openLiked() {
  openPhotos("v2_user_goodlist", "TKN_GOODED_LIST", isMe() ? "TKN_ME_NO_ZAN" : "TKN_OTHER_NO_ZAN");
}

void UserPage::openFavourites() {
  openPhotos("v2_user_getfavorites", "TKN_SHOUCANG_LIST", isMe() ? "TKN_ME_NO_SHOUCANG" : "TKN_OTHER_NO_SHOUCANG");
}

void UserPage::openPhotos(const char* command, const char* title, const char* empty) {
  if (!isSignedIn()) return;
  auto page = std::make_shared<ZRMeMoreImageViewController>();
  page->userId = userID;
  page->listCmd = command;
  page->topTitle = localized(title);
  page->noDataTitle = localized(empty);
  screens::push(page);
}

void UserPage::goToMapLocation() {
  constexpr double nowhere = 0.0001;
  const QString lat = profileData.text("latitude"), lon = profileData.text("longitude");
  if (std::abs(lat.toDouble()) < nowhere && std::abs(lon.toDouble()) < nowhere)
    return screens::showToast(localized("TKN_MAP_LOCPRIVACY"));
  if (isSignedIn()) square::openPicturesNear(lat, lon);
}

void UserPage::askToPrevent() {
  if (!isSignedIn()) return;
  const bool isPrevented = profileData.isPrevented();
  const QString question = localized(isPrevented ? "TKN_SURE_CANCEL_PREVENT" : "TKN_SURE_PREVENT");
  screens::ask(QString(question).replace("%@", profileData.text("display_name")),
               kit::guard(this, [this, isPrevented] { prevent(!isPrevented); }));
}

void UserPage::prevent(bool block) {
  screens::change(
      *this, [id = userID, block] { return ZRJsonCenter::vl_blockPeople(id, block ? "block" : "unblock"); },
      [this, block](const Reply& reply) {
        if (reply::text(reply.data(), "block") == "SUCCESS")
          return personNews().tell({.id = userID, .isBlocked = block});
        const QString failed = localized(block ? "TKN_PREVENT_FAIL" : "TKN_DISPREVENT_FAIL");
        screens::showToast(QString(failed).replace("%@", profileData.text("display_name")));
      });
}

void UserPage::transformUserPic() {
  if (!isMe()) return showLargeAvatar(*view(), profileData);
  profile::choosePicture(kit::self(this), {localized("TKN_NEW_ME_IMAGEUSER"), localized("TKN_NEW_ME_MAIN1"),
                                           localized("TKN_NEW_ME_MAIN2"), 1});
}

void UserPage::transformBackPic() {
  if (isMe())
    profile::choosePicture(kit::self(this), {localized("TKN_NEW_ME_BACKGROUND"), localized("TKN_NEW_ME_MAIN1"),
                                             localized("TKN_NEW_ME_MAIN2"), 2, true});
}
