#include "settings/zr_seting_view_controller.h"

#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "settings/zr_set_section_view.h"

using kit::localized;

namespace {

using namespace settings;

struct Section {
  const char* title;
  MenuRows rows;
};

std::vector<Section> sections() {
  MenuRows system{editor, pictures, push, messageRule, accounts, privacy};
  if (hasOwnAccount()) system.insert(system.begin() + 1, password);
  MenuRows others{find, uploads, caches, about, feedback, rating};
  if (mayBecomeStar()) others.insert(others.begin() + 2, star);
  return {{"TKN_SYSTEM_SET", system},
          {"TKN_ME_SHARE_SET_TITLE", {links, commonSharing, likesSharing}},
          {"TKN_ALLSET_OTHERS", others}};
}

}  // namespace

void ZRSetingViewController::viewDidLoad() {
  SetVersion7BgColor();
  auto page = view()->add<kit::ScrollView>(view()->bounds());
  page->setInsets({0, barBottom, 0, 0});
  double y = 10;
  for (const Section& section : sections()) {
    page->add<kit::Label>(QRectF(14, y, 200, 20), localized(section.title), kit::font(16));
    auto rows = page->add<ZRSetSectionView>(y + 25, section.rows);
    y = rows->frame().bottom() + 10;
  }
  auto exit = page->add<kit::Button>(QRectF(10, y + 5, 300, 44), settings::leave.open);
  exit->setTitle(localized(settings::leave.text));
  exit->setFont(kit::font(16));
  exit->setTitleColor(kit::look::alarm);
  exit->setTitleColor(Qt::white, kit::Button::State::Highlighted);
  exit->setBackgroundImage(get7or6ImageForString("logOutBtn"));
  exit->setBackgroundImage(kit::Picture::named("logOutBtn.png"), kit::Button::State::Highlighted);
  page->setContentSize({kit::screenWidth, exit->frame().bottom() + 20});
  initBasicTitle(localized("TKN_ALLSET_TITLE"));
  initLeftButton();
}
