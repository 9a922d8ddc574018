#include "square/older/g_square_view_controller.h"

#include "kit/text_table.h"
#include "protocol/square.h"
#include "square/older/g_cell_square_data.h"
#include "square/open.h"

void GSquareViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  own(*list_);
  initBasicTitle(kit::localized("TKN_FOCUS"));
  initLeftButton(false, {}, kit::Picture::named("square_find.png"));
  initRightFresh();
  start(*list_);
}

void GSquareViewController::leftClick() { square::openFind(); }

PagedScreen::Job GSquareViewController::ask(const Cursor&, const QString&) {
  return [] { return ZRJsonCenter::vl_getSquarViewData("place_square"); };
}

void GSquareViewController::show(const Page& page) {
  QJsonArray sections = reply::list(page.data, "category");
  if (const QJsonObject effect = reply::object(page.data, "effect"); !effect.isEmpty()) sections << effect;
  for (const char* posts : {"hot", "latest", "recommend", "hot", "hot", "hot"})
    sections << QJsonObject{{"place", reply::list(page.data, posts)}};

  list_->resetCell();
  constexpr int rowStarts[] = {0, 2, 5, 7, 10};
  std::shared_ptr<GCellSquareData> row;
  for (int at = 0, type = 0; at < sections.size(); ++at) {
    if (type < int(std::size(rowStarts)) && at == rowStarts[type])
      list_->appendCell(row = std::make_shared<GCellSquareData>(type++));
    row->appendCell(sections[at].toObject());
  }
  list_->reloadCell();
}

void GSquareViewController::itemCicked(int tag, const QString& title) {
  if (tag == 20) return square::openPeople("star");
  if (tag == 21) return square::openPeople("hotuser");
  if (tag == 22) return square::openNearPictures();
  if (tag < 10 || tag > 22) return;
  struct Wall {
    const char *type, *value = "";
  };
  static const QMap<int, Wall> walls{
      {10, {"latest"}}, {12, {"focus"}}, {15, {"hottest", "4"}}, {19, {"hottest", "5"}}};
  const Wall wall = walls.value(tag, {"column"});
  square::openWall(wall.type, wall.value, title);
}
