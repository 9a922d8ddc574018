#include "login/zr_new_login_controller.h"

#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "login/choices.h"
#include "login/services.h"

using kit::localized;
using kit::Picture;

void ZRNewLoginController::viewDidLoad() {
  SetVersion7BgColor();
  auto page = view()->add<kit::ScrollView>(belowBar());
  page->setContentSize({kit::screenWidth, 502});
  page->add<kit::Label>(QRectF(10, 10, 300, 20), localized("TKN_LOGIN_RECOMMEND"), kit::font(14),
                        kit::look::secondText);
  int place = 0;
  for (const char* service : {"vellic", "sina2", "qqzone", "qq2", "facebook", "twitter", "renren2"})
    addTile(*page, service, place++);

  initBasicTitle(localized("TKN_OTHERLOGIN_DONE"));
  initLeftButton();
  initRightButton(localized("TKN_REGISTOR"));
}

void ZRNewLoginController::addTile(kit::View& page, const QString& service, int place) {
  const QRectF frame(5 + place % 2 * 157, 42 + place / 2 * 115, 152, 110);
  auto tile = page.add<kit::Button>(frame, [this, service] { loginByThirdPartyWithMark(service); });
  tile->setBackgroundImage(Picture::named("login_btn_bg_new.png").stretchable(20, 20));
  tile->add<kit::ImageView>(QRectF(43, 12, 65, 64), Picture::named(login::service(service).large))
      ->setTouchable(false);
  auto title = tile->add<kit::Label>(QRectF(0, 78, 152, 20), login::titleOf(service), kit::font(12));
  title->setAlignment(Qt::AlignHCenter);
  title->setTouchable(false);
}

void ZRNewLoginController::rightClick() { login::askHowToSignUp(); }

void ZRNewLoginController::back() {
  if (navigation()) navigation()->popToRoot();
}
