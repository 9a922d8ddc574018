#include "settings/zr_set_privacy_view_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/text_table.h"
#include "settings/group_list.h"

using kit::localized;

void ZRSetPrivacyViewController::viewDidLoad() {
  SetVersion7BgColor();
  auto row = GroupList::makeRow(localized("TKN_SAVE_PICTURE"), kit::Picture::named("me_more_save_pic.png"));
  auto savesw = GroupList::addSwitch(*row, {});
  savesw->setSelected(session().savePic() == 1);
  savesw->on_tap = [savesw = savesw.get()] {
    const bool keeps = !savesw->isSelected();
    savesw->setSelected(keeps);
    session().savePic = keeps;
    preferences().setSaveMode(keeps ? "1" : "0");
  };
  auto list = view()->add<GroupList>(view()->bounds());
  list->rows = [](int) { return 1; };
  list->cell = [row](kit::IndexPath) { return row; };
  list->explain(localized("TKN_SAVE_PICTURE_DESC"));
  list->reload();
  initBasicTitle(localized("TKN_PICTURE_ABOUT"));
  initLeftButton();
}
