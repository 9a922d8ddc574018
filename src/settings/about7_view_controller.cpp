#include "settings/about7_view_controller.h"

#include "kit/device.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "kit/text_table.h"

using kit::localized;

QString settings::versionText() {
  return localized("TKN_VERSION") + kit::device().appVersion + '.' + kit::device().appBuild;
}

void About7ViewController::viewDidLoad() {
  SetVersion7BgColor();
  auto page = view()->add<kit::ScrollView>(view()->bounds());
  page->setInsets({0, kit::statusBand + 44, 0, 0});
  const char* picture = kit::isEnglish() ? "v7about_en.png" : "v7about.png";
  page->add<kit::ImageView>(QRectF(112, 38, 96, 123), kit::Picture::named(picture));
  auto about = page->add<kit::Label>(QRectF(20, 168, kit::screenWidth - 40, 170), localized("TKN_QUARVOREADME"),
                                     kit::font(14), kit::look::secondText);
  about->setLines(0);
  double y = view()->height() >= kit::tallScreen ? 387 : 348;
  for (const QString& fact :
       {settings::versionText(), localized("TKN_COPYRIGHT_EN"), localized("TKN_COPYRIGHT_EN2")}) {
    auto line =
        page->add<kit::Label>(QRectF(10, y, kit::screenWidth - 20, 21), fact, kit::font(13), kit::look::hint);
    line->setAlignment(Qt::AlignHCenter);
    y += 21;
  }
  page->setContentSize({kit::screenWidth, y + 20});
  initBasicTitle(localized("TKN_MOBILVELLIC"));
  initLeftButton();
}
