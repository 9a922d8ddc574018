#include "settings/zr_new_user_guide_controller.h"

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "kit/tasks.h"
#include "protocol/account.h"
#include "settings/menu_rows.h"

using kit::Picture;

namespace {

constexpr int pages = 4;

/// Somebody there could hear of it.
bool hasFriendsElsewhere() {
  return preferences().getAutoLogin() && (!settings::hasOwnAccount() || !lists::linkedServices().isEmpty());
}

}  // namespace

void ZRNewUserGuideController::viewDidLoad() {
  sendCmt_ = hasFriendsElsewhere();
  const QRectF whole = view()->bounds();
  const bool isTall = whole.height() >= kit::tallScreen;
  const QString size = isTall ? "_i5.jpg" : ".jpg";
  auto scroll = view()->add<kit::ScrollView>(whole);
  scroll->setPaging(true);
  scroll->setIndicators(false);
  scroll->setContentSize({pages * whole.width(), whole.height()});
  const QStringList names{"guide_1", "guide_2", "guide_3", sendCmt_ ? "guide_4_third" : "guide_4_vellic"};
  for (int page = 0; page < pages; ++page)
    scroll->add<kit::ImageView>(whole.translated(page * whole.width(), 0), Picture::named(names[page] + size));
  for (int page = 1; page < pages; ++page) {  // on the arrow, for whoever doesn't swipe
    const double left = (page - 1) * whole.width();
    scroll->add<kit::Button>(QRectF(left + 130, whole.height() - 70, 60, 60), [scroll = scroll.get(), page] {
      scroll->setOffset({page * scroll->width(), 0}, true);
    });
  }

  auto last = scroll->add<kit::View>(whole.translated((pages - 1) * whole.width(), 0));
  const double top = kit::statusBand + (isTall ? 40 : 0);  // the pictures show what lies there
  last->add<kit::Button>(QRectF(88, top + (sendCmt_ ? 77 : 153), 143, 60), [this] { rightClick(); });
  if (sendCmt_) addBox(*last, {78, top + 213});
}

void ZRNewUserGuideController::addBox(kit::View& page, QPointF at) {
  auto box = page.add<kit::Button>(QRectF(at, QSizeF(32, 32)));
  box->setBackgroundImage(Picture::named("guide_gou_normal.png"));
  box->setBackgroundImage(Picture::named("guide_gou_sel.png"), kit::Button::State::Selected);
  box->setSelected(true);
  box->on_tap = [this, box = box.get()] {
    sendCmt_ = !sendCmt_;
    box->setSelected(sendCmt_);
  };
}

void ZRNewUserGuideController::rightClick() {
  if (sendCmt_) kit::work([] { ZRJsonCenter::vl_sendupgradeweibo(); });
  navigation()->popToRoot(false);
}
