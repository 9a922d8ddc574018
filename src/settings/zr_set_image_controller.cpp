#include "settings/zr_set_image_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/text_table.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "settings/group_list.h"

using kit::localized;

namespace {

constexpr struct {
  const char *title, *detail, *mode;
} sizes[] = {{"TKN_SHOW_BIG", "TKN_BIG_TIP", "1"}, {"TKN_SHOW_SMALL", "TKN_SMALL_TIP", "0"}};

}  // namespace

void ZRSetImageController::viewDidLoad() {
  SetVersion7BgColor();
  auto list = view()->add<GroupList>(view()->bounds());
  list->rows = [](int) { return int(std::size(sizes)); };
  list->cell = [this](kit::IndexPath path) { return makeRow(path.row); };
  list->on_select = [this](kit::IndexPath path) { choose(path.row); };
  list->explain(localized("TKN_IMAGE_TITLE"));
  list->reload();
  tableV_ = list;
  initBasicTitle(localized("TKN_PICTURE_SET"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_OK_NEW_PASSWORD11"))->takesReturn = true;
}

std::shared_ptr<kit::TableCell> ZRSetImageController::makeRow(int row) {
  auto cell = GroupList::makeRow(localized(sizes[row].title));
  cell->detail().setText(localized(sizes[row].detail));
  cell->setHighlights(false);
  if (session().viewmode() == QString(sizes[row].mode).toInt())
    cell->setAccessory(kit::TableCell::Accessory::Check);
  return cell;
}

void ZRSetImageController::choose(int row) {
  const QString mode = sizes[row].mode;
  preferences().setViewMode(mode);
  session().viewmode = mode.toInt();
  tableV_->reload();
}

void ZRSetImageController::rightClick() {
  screens::change(
      *this, [mode = QString::number(session().viewmode())] { return ZRJsonCenter::vl_setImage(mode); },
      [this](const Reply& reply) { reply.ok() ? back() : screens::tellFailure(reply); });
}
