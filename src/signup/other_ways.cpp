#include "signup/other_ways.h"

#include "core/utilities.h"
#include "kit/button.h"
#include "kit/text_table.h"
#include "login/open.h"

namespace {

constexpr struct {
  const char *service, *picture;
} ways[] = {{"sina2", "login_sina_icon.png"},        {"qqzone", "login_qq_icon.png"},
            {"qq2", "login_TXweibo_icon.png"},       {"renren2", "login_renren_icon.png"},
            {"facebook", "login_facebook_icon.png"}, {"twitter", "login_twitter_icon.png"}};

}  // namespace

OtherWays::OtherWays(double top) : View({0, top, kit::screenWidth, 79}) {
  const QString text = kit::localized("TKN_REGISTER_LOGIN_OTHER");
  const double width = ZRUtilities::getTxtLength(text, 11, 0) + 2, line = (300 - width - 10) / 2;
  add<kit::Label>(QRectF(10 + line + 5, 0, width, 14), text, kit::font(11), kit::look::hint);
  for (const double left : {10.0, 310 - line})
    add<View>(QRectF(left, 7, line, 0.5))->setBackground(kit::look::hairline);

  double left = 13;
  for (const auto& way : ways) {
    auto button =
        add<kit::Button>(QRectF(left, 34, 40, 41), [key = way.service] { login::openServiceLogin(key); });
    button->setImage(kit::Picture::named(way.picture));
    left += 51;
  }
}
