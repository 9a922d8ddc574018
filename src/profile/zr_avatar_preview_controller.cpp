#include "profile/zr_avatar_preview_controller.h"

#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/image_view.h"
#include "kit/text_table.h"
#include "protocol/profile.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

namespace {

enum Kind { Background = 2, AtSignUp = 4 };  // all others are avatars of a signed-in user

ImageFileManager& files() { return ImageFileManager::sharedImageFileManager(); }

void forget(const QString& upload) {
  if (!upload.isNull()) files().deleteImageFromImageDirectoryByName(upload);
}

/// Every own page shows it; only the server knows its address.
void spreadAvatar(const QImage& avatar) {
  ownNews().tell({.avatar = avatar});
  account::work(ZRJsonCenter::vl_getUserProfile, [](const Reply& reply) {
    const QString url = reply::text(reply.data(), "thumbnail_url");
    if (!reply.ok() || url.isEmpty()) return;
    session().thumbnailUrl = url;
    preferences().setIconUrl(url);
    shell::saveAccountInfo();
  });
}

/// The own page shows this file until the server has the picture, or when there is no address of it.
Reply sendBackground(const QImage& picture, const QString& upload) {
  constexpr int side = 640;
  const QImage kept = picture.scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  if (!account::isPast()) files().writeToDocumentDirWithName("bgmeImage.jpg", kept);
  const Reply reply = ZRJsonCenter::vl_uploadUserBackGround(upload);
  if (!reply.ok()) files().clearBGImage();
  forget(upload);
  return reply;
}

}  // namespace

ZRAvatarPreviewController::ZRAvatarPreviewController(profile::AvatarPreview preview)
    : preview_(std::move(preview)) {}

ZRAvatarPreviewController::~ZRAvatarPreviewController() {
  kit::work([upload = preview_.upload] { forget(upload); });
}

void ZRAvatarPreviewController::viewDidLoad() {
  view()->setBackground(Qt::black);
  view()->add<kit::ImageView>(belowBar(), preview_.img)->setFit(kit::ImageView::Fit::Inside);
  initBasicTitle(localized(preview_.typeImage == Background ? "TKN_NEW_ME_IMAGEYULAN" : "TKN_USERICONPREVIEW"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_UPLOAD"))->takesReturn = true;
}

void ZRAvatarPreviewController::rightClick() { preview_.typeImage == Background ? uploadBg() : uploadAvatar(); }

void ZRAvatarPreviewController::uploadAvatar() {
  const auto owner = preview_.avatarDelegate.lock();
  screens::change(
      *this,
      [upload = preview_.upload, session = owner ? owner->uploadSession() : QString()] {
        return ZRJsonCenter::vl_uploadUserAvatar(upload, session);
      },
      [this](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply, "TKN_FAIL_UPLOAD");
        if (reply::text(reply.data(), "setimage") != "SUCCESS")
          return screens::tellFailure(reply, "TKN_ME_FAILUPDATEPIC");
        if (preview_.typeImage != AtSignUp) spreadAvatar(preview_.img);
        if (const auto page = preview_.avatarDelegate.lock()) page->didUploadIcon(preview_.img);
        if (navigation()) returnToPage();  // else the user is elsewhere by now
        screens::showToast(localized("TKN_ME_UPDATEPIC"));
      });
}

/// The user goes on at once, and hears of it only if it fails.
void ZRAvatarPreviewController::uploadBg() {
  session().upBGstatus = 1;
  ownNews().tell({.background = preview_.img});
  if (const auto page = preview_.avatarDelegate.lock()) page->didUploadAvatar(preview_.img);
  account::work([picture = preview_.img,
                 upload = std::exchange(preview_.upload, {})] { return sendBackground(picture, upload); },
                [](const Reply& reply) {
                  session().upBGstatus = 0;
                  if (reply.ok()) return preferences().setMeHeadBG("");  // that of the one before
                  screens::tellFailure(reply, "TKN_FAIL_UPLOAD");
                  ownNews().tell({.background = QImage()});
                });
  returnToPage();
}

/// It may lie on the one stack itself, or in the centre of the main screens.
void ZRAvatarPreviewController::returnToPage() {
  const auto page = std::dynamic_pointer_cast<kit::Screen>(preview_.avatarDelegate.lock());
  for (const kit::Screen* holder = page.get(); holder; holder = holder->parent())
    screens::navController()->popTo(holder);
}
