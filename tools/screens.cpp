#include "tools/screens.h"

#include <QRegularExpression>

#include "camera/open.h"
#include "comments/open.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "effects/open.h"
#include "feed/open.h"
#include "invite/open.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/open.h"
#include "messages/open.h"
#include "people/open.h"
#include "photo/open.h"
#include "posting/open.h"
#include "profile/open.h"
#include "records/place_data_object.h"
#include "screens/banner_carousel.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "screens/paged_list.h"
#include "settings/open.h"
#include "shell/open.h"
#include "shell/struct_view_controller.h"
#include "signup/open.h"
#include "square/open.h"
#include "tests/support/scenes.h"

using support::Walk;

namespace {

Step open(std::function<void()> page) {
  return [page](Walk&) { page(); };
}
Step tap(const char* key) {
  return [key](Walk& walk) { walk.tap(kit::localized(key)); };
}
Step see(const char* key) {
  return [key](Walk& walk) { walk.sees(kit::localized(key)); };
}
/// y below 0 counts from the lower edge.
Step tap(double x, double y) {
  return [=](Walk& walk) { walk.tap(QPointF(x, y < 0 ? walk.window().height() + y : y)); };
}
Step type(const char* hint, const char* text) {
  return [=](Walk& walk) { walk.type(kit::localized(hint), text); };
}
Steps operator+(Steps first, const Steps& then) {
  first.insert(first.end(), then.begin(), then.end());
  return first;
}

Steps logIn(const char* account) {
  return {type("TKN_LOGIN_USERNAME_PLACEHOLDER", account), type("TKN_OTHERLOGIN_PASSWD", "quarvo1"),
          tap("TKN_OTHERLOGIN_DONE_NEW")};
}
/// The list of posts, somewhere on the screen.
PagedList* findList(kit::View& view) {
  if (auto* list = dynamic_cast<PagedList*>(&view)) return list;
  for (const auto& below : view.subviews())
    if (PagedList* list = findList(*below)) return list;
  return nullptr;
}

/// To the boats at sunset, with their caption clear of the camera button.
void scrollToBoats(Walk&) {
  PagedList* list = findList(*shell::structViewController()->navController->view());
  for (int row = 0; list && row < int(list->cellDataArray().size()); ++row) {
    const auto post = std::dynamic_pointer_cast<PlaceDataObject>(list->cellDataArray()[size_t(row)]);
    if (post && post->_title.contains(QRegularExpression("Boats are in|收船了")))
      list->setOffset({0, list->rowRect({row, 0}).top() - 10});
  }
}

/// It comes with the topics, in place of a photograph.
void tapBanner(Walk& walk) {
  constexpr QPointF banner(160, 130);
  walk.until([&] {
    const kit::View* view = walk.window().hitTest(banner);
    while (view && !dynamic_cast<const screens::BannerCarousel*>(view)) view = view->superview();
    return view != nullptr;
  });
  walk.rest();
  walk.tap(banner);
}

Steps show(void (StructViewController::*page)(bool)) {
  return {open([page] { (*shell::structViewController().*page)(true); })};
}

const QString lin = "1", mei = "2";
QImage picture() { return photograph(scenes[0], 1400); }
const Step leftDrawer = tap(27, -27), rightDrawer = tap(293, -27), next = tap("TKN_EDIT_NEXT");
const Step shutter = [](Walk& walk) { walk.press(Qt::Key_Space); };
const Steps viewfinder{open([] { camera::openCamera(); }), tap("TKN_EDIT_FILTER")};
/// To the end of what lies side by side at the bottom.
void swipeThrough(Walk& walk) {
  const double low = walk.window().height() - 118;
  for (int i = 0; i < 8; ++i) walk.drag({300, low}, {10, low});
}
const Step toMoreFilters = [](Walk& walk) {
  walk.sees(effects::filterName(effects::unchanged));
  swipeThrough(walk);
};
const Step toMoreStickers = [](Walk& walk) {
  walk.sees(kit::localized("TKN_LABEL"));
  swipeThrough(walk);
};
/// Some packages of the market, which then come first there.
const Step getThree = [](Walk& walk) {
  for (int i = 0; i < 3; ++i) {
    walk.tap(kit::localized("TKN_MARKET_GET"));
    walk.until([&] { return !walk.shows(kit::localized("TKN_MARKET_COMING")); });
  }
  walk.press(Qt::Key_Escape);
};
const Steps editor{open([] { effects::openEditor({.picture = picture()}); })};
const Steps settingsMenu{open(settings::openMenu)};
const Steps ownPage{open([] { shell::structViewController()->jumpUserProfiles(session().userID()); }),
                    see("TKN_PERSONAL_FANS")};
const Step aLittleDown = [](Walk& walk) { walk.wheel({160, 300}, -2); };
const Step toTheEnd = [](Walk& walk) { walk.wheel({160, 300}, -30); };

}  // namespace

const Steps enter = logIn("lin") + Steps{[](Walk& walk) { walk.reaches("StructViewController"); }};

const std::vector<MainScreen> strangersScreens{
    {"launch", {}},
    {"login", {open(login::openLoginMethods)}},
    {"login-own", {open([] { login::openOwnLogin("lin", {}); })}},
    {"password-lost", {open([] { signup::openFetchPassword("phone"); })}},
    {"sign-up", {open(signup::openSignUp)}},
    {"sign-up-code",
     {open(signup::openSignUp), type("TKN_REGISTER_PHONE_PLACEHOLDER", "13700000000"),
      tap("TKN_REGISTER_VEFIRY_PHONE"), tap("TKN_OK")}},
    {"sign-up-mail", {open(signup::openSignUp), tap("TKN_REGISTER_GO2MAIL")}},
    {"sign-up-profile", logIn("half")},
    {"interests", logIn("xin")},
    {"first-follows", {open(login::openFirstFollows)}},
};

const std::vector<MainScreen> membersScreens{
    {"feed", {scrollToBoats}},
    {"feed-popular", {tap(160, 42)}},
    {"feed-topics", {tap(240, 42)}},
    {"topic", {tap(240, 42), tapBanner}},
    {"drawer-left", {leftDrawer}},
    {"drawer-right", {rightDrawer}},
    {"drawer-fans", {rightDrawer, tap(185, 40)}},

    {"photo", {open([] { photo::openPost(feed::eventid()); })}},
    {"browser-missing",
     {open([] {
        const QString server = preferences().getJsonServer();
        screens::openWebPage(server.left(server.indexOf('/', 9)) + "/nothing-there");
      }),
      see("TKN_FAILTOOPENWEBPAGE")}},
    {"photo-menu", {scrollToBoats, tap(290, 415)}},
    {"comments", {open([] { comments::openComments({.placeId = feed::eventid(), .writes = false}); })}},
    {"comments-write", {open([] { comments::openComments({.placeId = feed::eventid()}); }), tap(20, -22)}},
    {"comments-phrases",
     {open([] { comments::openComments({.placeId = feed::eventid()}); }), tap(20, -22), tap(220, -22)}},
    {"comments-outside", {open([] { comments::openServiceComments({.placeId = feed::eventid()}); })}},
    {"likers", {open([] { people::openLikers(feed::eventid()); })}},
    {"forward", {open([] { posting::openForward({.placeId = feed::eventid()}); })}},
    {"report", {open([] { settings::openReport(feed::eventid()); })}},

    {"camera", viewfinder},
    {"camera-finish", viewfinder + Steps{shutter}},
    {"editor", editor},
    {"editor-stickers", editor + Steps{tap("TKN_EDIT_ORNAMENT")}},
    {"filter-market", editor + Steps{toMoreFilters, tap("TKN_MARKET_TITLE")}},
    {"filter-market-own",
     editor + Steps{toMoreFilters, tap("TKN_MARKET_TITLE"), getThree, toMoreFilters, tap("TKN_MARKET_TITLE")}},
    {"sticker-market", editor + Steps{tap("TKN_EDIT_ORNAMENT"), toMoreStickers, tap("TKN_MARKET_MORE")}},
    {"editor-own-stickers", editor + Steps{tap("TKN_EDIT_ORNAMENT"), toMoreStickers, tap("TKN_MARKET_MORE"),
                                           tap("TKN_MARKET_GET"), see("TKN_MARKET_REMOVE"),
                                           [](Walk& walk) {
                                             walk.pass(2.5);
                                             walk.press(Qt::Key_Escape);
                                           }}},
    {"compose", viewfinder + Steps{shutter, next}},
    {"places", viewfinder + Steps{shutter, next, see("TKN_PHOTO_SHARE_TITLE"), tap(94, 168)}},
    {"mention", {open([] { people::pickMention([](const QString&) {}); })}},
    {"tags", {open([] { posting::openTagManager(posting::Tags::Own, [] {}); })}},
    {"upload-queue", {open(posting::openUploadQueue)}},
    {"map", {open([] { posting::openNearMap(); })}},

    {"mentions", show(&StructViewController::jumpToMessageAtPage)},
    {"comments-received", show(&StructViewController::jumpToMessageCommentPage)},
    {"likes-received", show(&StructViewController::jumpToMessageGoodPage)},
    {"notices", show(&StructViewController::jumpToMessageNotifyPage)},
    {"conversations", {open([] { shell::structViewController()->jumpToMessagePrivatePage(); })}},
    {"conversation",
     {open([] { shell::structViewController()->jumpToMessagePrivatePage(); }),
      [](Walk& walk) { walk.tap("Max_Turner"); },
      [](Walk& walk) {
        walk.drag({160, 100}, {160, 400});
      }}},  // earlier messages
    {"conversation-empty", {open([] { messages::openConversation("9", "GreenDumpling"); })}},
    {"receiver", {open([] { people::pickReceiver([](const QString&, const QString&) {}); })}},

    {"profile-own", ownPage},
    {"profile-own-liked", ownPage + Steps{tap(154, 314)}},
    {"profile", {open([] { profile::openHomePage(mei); })}},
    {"profile-menu", {open([] { profile::openHomePage(mei); }), see("TKN_PERSONAL_PHTOTS"), tap(297, 42)}},
    {"profile-favourites",
     {open([] { profile::openHomePage(mei); }), see("TKN_PERSONAL_PHTOTS"), tap(297, 42),
      tap("TKN_SHOUCANG_LIST")}},
    {"profile-empty", {open([] { profile::openHomePage({}, "新来的朋友"); })}},
    {"profile-editor", {open(profile::openEditor)}},
    {"profile-editor-below", {open(profile::openEditor), see("TKN_BIRTHDAY"), toTheEnd}},
    {"residence",
     {open(profile::openEditor), see("TKN_BIRTHDAY"), toTheEnd,
      [](Walk& walk) { walk.tap(kit::isEnglish() ? "China Zhejiang Hangzhou" : "中国 浙江 杭州"); }}},
    {"avatar-preview", {open([] { profile::openAvatarPreview({.img = picture()}); })}},
    {"crop", {open([] { effects::openClip({.originImage = picture()}); })}},
    {"liked-photos", {open([] { profile::openLikedPhotos(lin); })}},
    {"follows", {open([] { people::openFollows(lin); })}},
    {"fans", {open([] { people::openFans(lin); })}},
    {"visitors", {open([] { shell::structViewController()->jumpToVisitorsPage(); })}},

    {"find", {open(square::openFind)}},
    {"find-photos", {open(square::openFind), tap("TKN_SEARCH_PIC")}},
    {"people-found", {open([] { people::openSearch("an"); })}},
    {"photos-found", {open([] { square::openPictureSearch("Mountains"); })}},
    {"wall", {open([] { square::openWall("hot", {}, kit::localized("TKN_SQUARE_RENQI")); })}},
    {"wall-whole", {open([] { square::openWall("hot", {}, kit::localized("TKN_SQUARE_RENQI")); }), tap(295, 42)}},
    {"wall-stars", {open([] { square::openPeople("star"); })}},
    {"near-people", {open([] { square::openNearPeople(); })}},
    {"near-people-radius", {open([] { square::openNearPeople(); }), tap("TKN_RADIUS")}},
    {"near-people-within", {open([] { square::openNearPeople(); }), tap("TKN_RADIUS"), tap("TKN_SEARH_TEN_KM")}},
    {"near-photos", {open([] { square::openNearPictures(); })}},

    {"friends-add", {open(invite::openAddFriends)}},
    {"friends-elsewhere", {open(invite::openAddFriends), tap("TKN_THIRD_ADD_FRIEND")}},
    {"friends-near", {open(invite::openAddFriends), tap("TKN_NEARBY_PEOPLE")}},
    {"friends-popular", {open(invite::openAddFriends), tap("TKN_ADDFRIEND_HOT")}},
    {"invite", {open(invite::openInvitePage)}},
    {"invite-contacts", {open([] { invite::openContactPicker(false); })}},
    {"invite-one-or-several", {open(people::openContacts)}},
    {"invite-code", {open([] { signup::askForCode([](const QString&) {}); })}},
    {"contacts-here",
     {open(invite::openInvitePage), tap("TKN_COM_CONTACT"), tap("TKN_NEW_OK"),
      type("TKN_MORE_PHONENUM_PLACEHOLDER", "13512345678"), tap("TKN_CONTACTS_PHONE_FINISH"),
      see("TKN_COM_CONTACT"), tap("TKN_COM_CONTACT")}},
    {"invite-contact", {open([] {
       invite::openContact({{"username", "Anna"}, {"phone", "13800138000"}}, [] {});
     })}},

    {"settings", settingsMenu},
    {"settings-below", settingsMenu + Steps{toTheEnd}},
    {"settings-password", settingsMenu + Steps{tap("TKN_PWDSETTING")}},
    {"settings-pictures", settingsMenu + Steps{tap("TKN_PICTURE_ABOUT")}},
    {"settings-photo-size", settingsMenu + Steps{tap("TKN_PICTURE_ABOUT"), tap("TKN_PICTURE_SET")}},
    {"settings-notices", settingsMenu + Steps{tap("TKN_PUSH_SETING")}},
    {"settings-messages", settingsMenu + Steps{tap("TKN_SENDMSG_SET_INSET")}},
    {"settings-accounts", settingsMenu + Steps{tap("TKN_MANAGE_ACCOUNT")}},
    {"settings-privacy", settingsMenu + Steps{tap("TKN_PERSONP_SET")}},
    {"settings-connected", settingsMenu + Steps{aLittleDown, tap("TKN_SHARE_SET")}},
    {"feedback", settingsMenu + Steps{toTheEnd, tap("TKN_MORE_FEEDBACK")}},
    {"about", settingsMenu + Steps{toTheEnd, tap("TKN_ABOUT_TITLE")}},
    {"backgrounds", {open(settings::openBackgrounds)}},
    {"guide", {open([] { screens::push(settings::makeNewUserGuide(), false); })}},
    {"sharing-likes", {open(posting::openLikesSharing)}},
    {"sharing", {open(posting::openCommonSharing)}},
};
