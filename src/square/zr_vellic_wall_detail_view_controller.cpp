#include "square/zr_vellic_wall_detail_view_controller.h"

#include "protocol/square.h"

void ZRVellicWallDetailViewController::viewDidLoad() {
  addWall();
  initBasicTitle(viewTitle);
  initLeftButton();
}

PagedScreen::Job ZRVellicWallDetailViewController::ask(const Cursor& from, const QString&) {
  return [type = superType, value = picSubType, from] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, value, from.sinceId);
  };
}
