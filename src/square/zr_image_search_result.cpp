#include "square/zr_image_search_result.h"

#include "kit/text_table.h"
#include "protocol/square.h"

ZRImageSearchResult::ZRImageSearchResult(Kind kind, const QString& text, const QString& name)
    : kind_(kind), searcgText1_(text), name_(name.isNull() ? text : name) {}

void ZRImageSearchResult::viewDidLoad() {
  addWall();
  list_->setEmptyText(kit::localized("TKN_SEARCH_NOIMG"), "general_nodata.png");
  initBasicTitle(name_.startsWith('#') ? name_ : '#' + name_);
  initLeftButton();
}

PagedScreen::Job ZRImageSearchResult::ask(const Cursor& from, const QString&) {
  static constexpr const char* types[] = {"tag", "effect", "tagandtitle"};
  return [type = types[kind_], text = searcgText1_, from, time = from.isFirst() ? "" : updateTime_] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, text, from.sinceId, time);
  };
}

void ZRImageSearchResult::show(const Page& page) {
  updateTime_ = reply::text(page.data, "update_time", "");
  PictureWall::show(page);
}
