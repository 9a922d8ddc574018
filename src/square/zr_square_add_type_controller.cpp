#include "square/zr_square_add_type_controller.h"

#include "core/cached_lists.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/open.h"
#include "protocol/square.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "screens/zr_tab2_view.h"
#include "square/zr_square_add_cell.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double stripHeight = 44;
const QString hotTags = "table2", ownTags = "table3";

QJsonArray keptTags() { return QJsonArray::fromVariantList(lists::read(lists::squareTags).toList()); }

}  // namespace

void ZRSquareAddTypeController::viewDidLoad() {
  SetVersion7BgColor();
  hot_ = addList(hotTags);
  own(*hot_, "squareTagTable2");
  own_ = addList(ownTags);
  own_->replaceHeaderWithView(makeOwnHeader());
  own_->setHidden(true);
  own(*own_);

  auto tabs = view()->add<ZRTab2View>(QRectF(0, barBottom, kit::screenWidth, stripHeight));
  tabs->didSelectItem = [this](int tab) { select(tab == 1); };
  tabs->loadItems(QStringList{localized("TKN_ADD_SQUARE_HOT"), localized("TKN_ADD_SQUARE_ME_TAG")});
  initBasicTitle(localized("TKN_ADD_SQUARE_TITLE"));
  initLeftButton();
  start(*hot_);
}

std::shared_ptr<GTableViewV2> ZRSquareAddTypeController::addList(const QString& type) {
  auto list = view()->add<GTableViewV2>(belowBar(stripHeight));
  list->contentType = type;
  list->isNeedSelectionTouch = true;
  return list;
}

// Tags

void ZRSquareAddTypeController::select(bool own) {
  hot_->setHidden(own);
  own_->setHidden(!own);
  if (!own || isOwnFilled_) return;
  keptTags().isEmpty() ? start(*own_) : fill(*own_, keptTags());
}

PagedScreen::Job ZRSquareAddTypeController::ask(const Cursor&, const QString& list) {
  return [type = list == ownTags ? "tag" : "system"] { return ZRJsonCenter::vl_v2_place_getsquaretag(type); };
}

void ZRSquareAddTypeController::show(const Page& page) {
  if (page.list == hotTags) return fill(*hot_, page.items);
  lists::write(lists::squareTags, page.items.toVariantList());
  fill(*own_, page.items);
}

/// What was still on its way from the server may not know of the change, and have been kept over it.
void ZRSquareAddTypeController::tagsChanged() {
  fill(*own_, keptTags());
  startAnew(*own_);
}

void ZRSquareAddTypeController::fill(GTableViewV2& list, const QJsonArray& tags) {
  if (&list == own_.get()) isOwnFilled_ = true;
  list.resetCell();
  for (const QJsonValue tag : tags)
    list.appendCell(
        std::make_shared<ZRSquareAddCell>(tag.toObject(), allTitleArr.contains(reply::text(tag, "title"))));
  list.setEndOfTable(true);
  list.reloadCell();
}

/// Leads to where the user's own tags are changed.
std::shared_ptr<kit::View> ZRSquareAddTypeController::makeOwnHeader() {
  constexpr double height = 40;
  const QString text = localized("TKN_ADD_SELF_TAG");
  const double width = kit::textSize(text, kit::font(14)).width(), left = (kit::screenWidth - width - 26) / 2;
  auto header = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, height));
  auto button = screens::buildBlankBtn(*header, [this] {
    posting::openTagManager(posting::Tags::Square, kit::guard(this, [this] { tagsChanged(); }));
  });
  screens::buildImage2(*button, Picture::named("add_square_my_tag.png"), {left, 12, 16, 16});
  screens::buildLabel(*button, text, QRectF(left + 25, 0, width + 1, height), kit::font(14), kit::look::accent);
  header->addSubview(GDataObjectV2::lineCell2({20, height, 280, 1}));
  return header;
}

// Choosing

void ZRSquareAddTypeController::didSelectRow(int row, PagedList& list) {
  const bool isOwn = &list == own_.get();
  const QJsonObject tag = (isOwn ? own_ : hot_)->dataArray[size_t(row)]->cellData;
  if (allTitleArr.contains(reply::text(tag, "title"))) return;
  screens::change(
      *this,
      [place = QString::number(indexStr), type = reply::text(tag, "type"),
       value = reply::text(tag, isOwn ? "title" : "value")] {
        return ZRJsonCenter::vl_addSquareType(place, type, value);
      },
      [this](const Reply& reply) {
        const QJsonObject tile = reply::object(reply.data(), "data");
        if (!reply.ok() || tile.isEmpty()) return screens::tellFailure(reply);
        back();
        insetTypeDic(tile);
      });
}
