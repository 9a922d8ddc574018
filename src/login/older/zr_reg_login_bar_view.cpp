#include "login/older/zr_reg_login_bar_view.h"

#include "kit/image_view.h"
#include "kit/text_table.h"
#include "login/open.h"

ZRRegLoginBarView::ZRRegLoginBarView(QRectF frame) : View(frame) {
  add<kit::ImageView>(QRectF(0, 38, 320, 62), kit::Picture::named("login_bar.png"));
  auto text = add<kit::Label>(QRectF(0, 0, 320, 38), kit::localized("TKN_LOGIN_BAR_TITLE"), kit::font(14));
  text->setAlignment(Qt::AlignHCenter);
  text->setBackground(Qt::white);
  logBt = add<kit::Button>(QRectF(0, 38, 320, 62), login::openLoginMethods);
  logBt->setTitle(kit::localized("TKN_OTHERLOGIN_DONE_NEW"));
  logBt->setTitleColor(Qt::white);
}
