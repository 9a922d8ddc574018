#include "people/zr_gooder_list_controller.h"

#include "kit/text_table.h"
#include "people/g_people_cell_data.h"
#include "protocol/posts.h"

void ZRGooderListController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  own(*peopleList_, {}, Unsaid::End);
  start(*peopleList_);
  initBasicTitle(kit::localized("TKN_FORWARD_LIST"));
  initLeftButton();
}

PagedScreen::Job ZRGooderListController::ask(const Cursor& from, const QString&) {
  return [id = placeid_, from] {
    return ZRJsonCenter::vl_get_V2_GooderList(id, from.isFirst() ? "10" : from.number, from.offset, from.sinceId);
  };
}

void ZRGooderListController::show(const Page& page) {
  if (!page.isFurther) peopleList_->resetCell();
  for (const QJsonValue like : page.items) {
    auto row = std::make_shared<GPeopleCellData>(reply::object(like, "User"));
    row->needShowTime = true;
    append(row);
  }
  peopleList_->reloadCell();
}
