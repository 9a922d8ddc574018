#include "posting/zr_share_set_view_controller.h"

#include "kit/image_view.h"
#include "kit/text_table.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr struct {
  const char *title, *text, *picture, *footer, *flag;
  Reply (*change)(const QString& shareable);
} models[] = {{"TKN_RI_GOODED", "TKN_ME_MORE_GOOD_SET", "me_more_good_set.png", "TKN_ME_SHARE_GOOD_FOOTER_TITLE",
               "is_sharegood", ZRJsonCenter::vl_getShareGood},
              {"TKN_RI_GUANLIAN", "TKN_ME_MORE_COMMIT_SET", "me_more_commit_set.png",
               "TKN_ME_SHARE_SET_COMMIT_FOOTER", "is_commonsns", ZRJsonCenter::vl_getCommonsns}};

}  // namespace

void ZRShareSetViewController::viewDidLoad() {
  const auto& model = models[setModel_];
  SetVersion7BgColor();
  constexpr double top = 56 + kit::statusBand, high = 45;
  auto row = createView({0, top, kit::screenWidth, high}, kit::look::card, *view());
  for (const double line : {0.0, high - 0.5})
    createView({0, line, kit::screenWidth, 0.5}, kit::look::hairline, *row);
  row->add<kit::ImageView>(QRectF(15, 10, 24, 24), Picture::named(model.picture));
  row->add<kit::Label>(QRectF(50, 0, 200, high), localized(model.text), kit::font(16));
  picsw_ = row->add<kit::Button>(QRectF(255, 5, 55, 35), [this] { pushLinkChanged(); });
  picsw_->setBackgroundImage(Picture::named("setSwitchOff.png"));
  picsw_->setBackgroundImage(Picture::named("setSwitchOn.png"), kit::Button::State::Selected);

  const QString footer = localized(model.footer);
  const double height = kit::textSize(footer, kit::font(14), {300, 400}).height();
  auto about = view()->add<kit::Label>(QRectF(10, top + high + 12, 300, height), footer, kit::font(14),
                                       kit::look::secondText);
  about->setAlignment(Qt::AlignHCenter);
  about->setLines(0);
  initBasicTitle(localized(model.title));
  initLeftButton();
  addHUDWithoutBlock();
  getContent();
}

ZRController::Job ZRShareSetViewController::getDataFromWeb(const QJsonObject&) {
  return ZRJsonCenter::vl_getUserProfile;
}

bool ZRShareSetViewController::dataLoadFinished(const Reply& reply, const QJsonObject&) {
  removeHUD();
  if (!reply.ok()) screens::tellFailure(reply);
  if (reply.ok() && !isOn_) show(reply::flag(reply.data(), models[setModel_].flag));
  return false;
}

void ZRShareSetViewController::show(std::optional<bool> isOn) {
  isOn_ = isOn;
  picsw_->setSelected(isOn.value_or(false));
}

void ZRShareSetViewController::pushLinkChanged() {
  if (!isOn_) {
    addHUDWithoutBlock();
    return getContent();
  }
  const bool wanted = !*isOn_;
  screens::change(
      *this, [change = models[setModel_].change, wanted] { return change(wanted ? "1" : "0"); },
      [this, wanted](const Reply& reply) { reply.ok() ? show(wanted) : screens::tellFailure(reply); });
}
