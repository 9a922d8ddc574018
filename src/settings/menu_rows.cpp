#include "settings/menu_rows.h"

#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/outside.h"
#include "kit/tasks.h"
#include "kit/text_table.h"
#include "posting/open.h"
#include "profile/open.h"
#include "protocol/properties.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "settings/about7_view_controller.h"
#include "settings/zr_apply_to_star_controller.h"
#include "settings/zr_common_list_view_controller.h"
#include "settings/zr_feedback_view_controller.h"
#include "settings/zr_manage_account_controller.h"
#include "settings/zr_password_view_controller.h"
#include "settings/zr_set_privacy_view_controller.h"
#include "settings/zr_set_push_view_controller.h"
#include "shell/open.h"
#include "square/open.h"
#include "voice/voice.h"

using kit::localized;

namespace settings {
namespace {

template <class Page, auto... with>
void open() {
  screens::push(std::make_shared<Page>(with...));
}

void clearCaches() {
  ImageNetManager& pictures = ImageNetManager::sharedImageNetManager();
  pictures.cleanDownBuffer();
  kit::work([&pictures] {
    pictures.clearImageNetCacheDirectoryAll();
    pictures.clearImageNetCacheDirectory();
  });
  voice::clearClips();
  screens::showToast(localized("TKN_NEW_CACH_OVER"));
}

void askToClearCaches() {
  screens::choose(localized("TKN_NEW_TITLE"), {{localized("TKN_NEW_Button"), clearCaches, true}});
}

void askToLeave() { screens::ask(localized("TKN_LOGOUTORNOT"), shell::logout); }

void rate() {
  if (!kit::outside::open(QUrl(Properties::getRatingUrl()))) screens::showToast(localized("TKN_INVALIDLINK"));
}

using SetPush = ZRSetPushViewController;

}  // namespace

const MenuRow editor{"TKN_Profile_update", "me_more_person_set.png", profile::openEditor};
const MenuRow password{"TKN_PWDSETTING", "me_more_password_set.png", open<ZRPasswordViewController>};
const MenuRow pictures{"TKN_PICTURE_ABOUT", "me_more_picture_about.png", open<ZRSetPrivacyViewController>};
const MenuRow push{"TKN_PUSH_SETING", "me_more_push_set.png", open<SetPush, SetPush::Push>};
const MenuRow messageRule{"TKN_SENDMSG_SET_INSET", "me_more_push_at.png", open<SetPush, SetPush::MessageRule>};
const MenuRow accounts{"TKN_MANAGE_ACCOUNT", "me_more_account.png", open<ZRManageAccountController>};
const MenuRow privacy{"TKN_PERSONP_SET_TITLE", "me_more_privacy_set.png", open<SetPush, SetPush::Privacy>};
const MenuRow links{"TKN_CONNECT_ACCOUNT", "me_more_connect_soc.png", open<ZRCommonListViewController>};
const MenuRow commonSharing{"TKN_RI_GUANLIAN", "me_more_commit_set.png", posting::openCommonSharing};
const MenuRow likesSharing{"TKN_RI_GOODED", "me_more_good_set.png", posting::openLikesSharing};
const MenuRow uploads{"TKN_UPLOAD_ARRAY", "me_uploadImage_array.png", posting::openUploadQueue};
const MenuRow star{"TKN_APPLY_STAR", "me_apply_star.png", open<ZRApplyToStarController>};
const MenuRow caches{"TKN_NEW_DELETE_PIC", "set_cleaning.png", askToClearCaches};
const MenuRow about{"TKN_ABOUT_TITLE", "set_about.png", open<About7ViewController>};
const MenuRow feedback{"TKN_FEEDBACK", "me_more_feedback.png", open<ZRFeedbackViewController>};
const MenuRow rating{"TKN_NEW_GOODVELLIC", "set_good.png", rate};
const MenuRow find{"TKN_SEARCH_PEOPIC", "me_more_sear.png", square::openFind};
const MenuRow leave{"TKN_EXIT_ACCOUNT", "me_more_exit.png", askToLeave};

bool hasOwnAccount() { return preferences().getAccountType() == "quarvo"; }
bool mayBecomeStar() { return !QVariant(session().isQuarvoVIP()).toBool(); }

}  // namespace settings
