#include "square/zr_square_all_view.h"

#include "core/reply.h"
#include "kit/self.h"
#include "protocol/square.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "square/zr_square_add_type_controller.h"

constexpr double rowHeight = 113, top = 10;

double ZRSquareAllVIew::heightFor(int places) { return top + (places + 1) / 2 * rowHeight; }

void ZRSquareAllVIew::setViewData(const QJsonArray& tiles) {
  removeAllSubviews();
  tiles_ = tiles;
  views_.assign(size_t(tiles.size()), nullptr);
  for (int place = 1; place <= tiles.size(); ++place) build(place);
}

void ZRSquareAllVIew::build(int place) {
  const int index = place - 1;
  auto& view = views_[size_t(index)];
  if (view) view->removeFromSuperview();
  view = add<ZRSquareSingleView>(QRectF(index % 2 ? 163 : 6, index / 2 * rowHeight + top, 151, 103), place,
                                 tiles_[index].toObject(), hiddenTag);
  view->delegate = kit::self(this);
}

// Deleting tiles

void ZRSquareAllVIew::hideBadges(bool hidden, const std::function<void(flagDeleteButtonHidden&)>& tell) {
  for (size_t index = 0; index < views_.size(); ++index) {
    if (reply::integer(tiles_[qsizetype(index)], "activity") == 1) continue;
    views_[index]->hideBadge(hidden);
    if (const auto owner = delegate.lock(); owner && tell) tell(*owner);
  }
}

void ZRSquareAllVIew::longClike() {
  hideBadges(false, [](auto& owner) { owner.longPressMath(false); });
}

void ZRSquareAllVIew::hiddenBtn() {
  hideBadges(true, [](auto& owner) { owner.longPressMath(true); });
  if (const auto owner = delegate.lock()) owner->hiddenBtnClike();
}

void ZRSquareAllVIew::outclikeHiddenYes() { hideBadges(true); }

void ZRSquareAllVIew::deleteImageView(int place) {
  const auto view = views_[size_t(place - 1)];
  view->setBusy(true);
  screens::work(
      *this, [place] { return ZRJsonCenter::vl_deleteSquareType(QString::number(place)); },
      [this, place, view](const Reply& reply) {
        view->setBusy(false);
        if (reply.ok()) return insetTypeDic({}, place);
        screens::tellFailure(reply);
      });
}

// Filling places

void ZRSquareAllVIew::addImageView(int place) {
  auto page = std::make_shared<ZRSquareAddTypeController>();
  for (const QJsonValue tile : tiles_)
    if (const QString title = reply::text(tile, "title"); !title.isNull()) page->allTitleArr << title;
  page->indexStr = place;
  page->insetTypeDic = kit::guard(this, [this, place](const QJsonObject& tile) { insetTypeDic(tile, place); });
  screens::push(page);
}

void ZRSquareAllVIew::insetTypeDic(const QJsonObject& tile, int place) {
  if (place < 1 || place > tiles_.size()) return;  // the square has fewer places now
  tiles_[place - 1] = tile;
  build(place);
  page_cache::remove(savedAs);
}
