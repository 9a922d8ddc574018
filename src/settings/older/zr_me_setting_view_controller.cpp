#include "settings/older/zr_me_setting_view_controller.h"

#include "kit/table_view.h"
#include "kit/text_table.h"
#include "settings/menu_rows.h"

using kit::localized;

namespace {

using namespace settings;

struct Section {
  const char* title;  // empty: none
  MenuRows rows;
};

std::vector<Section> sections() {
  MenuRows first{find, uploads};
  if (mayBecomeStar()) first.insert(first.begin() + 1, star);
  MenuRows system{editor.called("TKN_USERINFO_SET"), pictures};
  if (hasOwnAccount()) system.insert(system.begin() + 1, password);
  return {{"", first},
          {"TKN_ME_SHARE_SET_TITLE", {links, likesSharing, commonSharing}},
          {"TKN_SYSTEM_SET", system},
          {"", {privacy.called("TKN_PERSONP_SET"), push, messageRule}},
          {"TKN_BASE_SET", {accounts, leave}},
          {"TKN_NEW_OTHER", {feedback, caches, rating}}};
}

std::shared_ptr<kit::TableCell> makeRow(const MenuRow& row) {
  auto cell = kit::make<kit::TableCell>();
  cell->image().setImage(kit::Picture::named(row.picture));
  cell->text().setText(localized(row.text));
  cell->text().setFont(kit::font(16, true));
  cell->setAccessory(kit::TableCell::Accessory::Arrow);
  return cell;
}

}  // namespace

void ZRMeSettingViewController::viewDidLoad() {
  createGrayBgColor();
  auto list = view()->add<kit::TableView>(belowBar(), kit::TableView::Style::Grouped);
  list->setBackground(QColor());
  const auto all = std::make_shared<std::vector<Section>>(sections());
  const auto rowAt = [all](kit::IndexPath path) { return (*all)[size_t(path.section)].rows[size_t(path.row)]; };
  list->sections = [all] { return int(all->size()); };
  list->rows = [all](int section) { return int((*all)[size_t(section)].rows.size()); };
  list->header_title = [all](int section) {
    const QString title = (*all)[size_t(section)].title;
    return title.isEmpty() ? title : localized(title);
  };
  list->cell = [rowAt](kit::IndexPath path) { return makeRow(rowAt(path)); };
  list->on_select = [rowAt, list = list.get()](kit::IndexPath path) {
    list->deselect();
    rowAt(path).open();
  };
  list->reload();
  initBasicTitle(localized("TKN_ALLSET_TITLE"));
  initLeftButton();
  initRightButton(localized(about.text));
}

void ZRMeSettingViewController::rightClick() { about.open(); }
