#include "profile/zr_other_profile_view_controller.h"

#include "kit/text_table.h"
#include "profile/details_form.h"
#include "protocol/profile.h"
#include "records/people_data_object.h"
#include "screens/busy.h"
#include "screens/try_again.h"

using kit::localized;

void ZROtherProfileViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_OTHER_PROFILE"));
  initLeftButton();
  load();
}

void ZROtherProfileViewController::load() {
  addHUDWithoutBlock();
  screens::work(
      *this, [id = userIdStr] { return ZRJsonCenter::vl_getOtherUserProfile(id); },
      [this](const Reply& reply) {
        removeHUD();
        reply.ok() ? show(reply.data()) : screens::offerToTryAgain(*this, reply, [this] { load(); });
      });
}

void ZROtherProfileViewController::show(const QJsonValue& profile) {
  const auto form = kit::make<DetailsForm>(belowBar());
  view()->insertSubview(form, 0);
  const auto text = [&](const char* key) { return reply::text(profile, key, "").trimmed(); };
  const auto orElse = [](const QString& text, const char* otherwise) {
    return text.isEmpty() ? localized(otherwise) : text;
  };

  form->beginBlock();
  for (const auto& [key, caption] : {std::pair("sina_verifyinfo", "TKN_SINA_VERIFY"),
                                     {"qq_verifyinfo", "TKN_TENCENT_VERIFY"},
                                     {"vellic_verifyinfo", "TKN_VELLIC_VERIFY"}}) {
    if (text(key).isEmpty()) continue;
    form->addText(localized(caption), text(key));
    form->beginBlock();
    break;
  }
  form->addText(localized("TKN_DISPLAYNAME"), text("name"));
  form->addText(localized("TKN_RESUME"), orElse(text("about_me"), "TKN_ME_ABOUT_OTHERS_KONG_TA"));
  form->beginBlock();
  form->addText(localized("TKN_GENDER_SPACE"), genderName(text("gender")));
  form->addText(localized("TKN_CONSTELLATION"), orElse(constellation(text("birthday")), "TKN_NO_SIGN_TA"));
  form->addNetworks(reply::object(profile, "connection_info"));
}
