#include "settings/zr_set_privacy_view_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "settings/group_list.h"
#include "settings/zr_set_image_controller.h"

using kit::localized;

void ZRSetPrivacyViewController::viewDidLoad() {
  SetVersion7BgColor();
  size_ = GroupList::makeRow(localized("TKN_PICTURE_SET"), kit::Picture::named("me_more_show_bigimg.png"));
  size_->setAccessory(kit::TableCell::Accessory::Arrow);
  auto list = view()->add<GroupList>(view()->bounds());
  list->rows = [](int) { return 2; };
  list->cell = [size = size_, save = makeSaveRow()](kit::IndexPath path) { return path.row == 0 ? size : save; };
  list->may_select = [](kit::IndexPath path) { return path.row == 0; };
  list->on_select = [list = list.get()](kit::IndexPath) {
    list->deselect();
    screens::push(std::make_shared<ZRSetImageController>());
  };
  list->explain(localized("TKN_SAVE_PICTURE_DESC"));
  list->reload();
  initBasicTitle(localized("TKN_PICTURE_ABOUT"));
  initLeftButton();
}

void ZRSetPrivacyViewController::viewWillAppear(bool animated) {
  ZRController::viewWillAppear(animated);
  size_->detail().setText(localized(session().viewmode() == 0 ? "TKN_SHOW_SMALL" : "TKN_SHOW_BIG"));
}

std::shared_ptr<kit::TableCell> ZRSetPrivacyViewController::makeSaveRow() {
  auto row = GroupList::makeRow(localized("TKN_SAVE_PICTURE"), kit::Picture::named("me_more_save_pic.png"));
  auto savesw = GroupList::addSwitch(*row, {});
  savesw->setSelected(session().savePic() == 1);
  savesw->on_tap = [savesw = savesw.get()] {
    const bool keeps = !savesw->isSelected();
    savesw->setSelected(keeps);
    session().savePic = keeps;
    preferences().setSaveMode(keeps ? "1" : "0");
  };
  return row;
}
