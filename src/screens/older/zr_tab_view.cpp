#include "screens/older/zr_tab_view.h"

#include "kit/animation.h"
#include "kit/image_view.h"

void ZRTabView::loadItems(const std::vector<Item>& items, int index) {
  items_.insert(items_.end(), items.begin(), items.end());
  addTabs();
  for (const auto& button : btns_) button->setFont(kit::font(itemFontSize, true));
  select(index, false);
}

void ZRTabView::loadOnlyImageItems(const std::vector<Item>& items, int index) {
  bolImageOnly_ = true;
  items_.insert(items_.end(), items.begin(), items.end());
  addTabs();
  select(index, false);
}

void ZRTabView::addTabs() {
  if (items_.empty()) return;
  const double w = int(width() / double(items_.size())), h = int(height());
  btns_.clear();
  for (int i = 0; i < int(items_.size()); ++i) {
    const QRectF place(i * w, 0, w, h);
    if (bolImageOnly_) addPicture(items_[size_t(i)], place);
    auto button = add<kit::Button>(place, [this, i] { choose(i, true); });
    if (!bolImageOnly_) button->setTitle(items_[size_t(i)].title);
    btns_.push_back(button);
  }
}

/// The marker lies above the first tab's picture and below all others.
void ZRTabView::addPicture(const Item& item, QRectF place) {
  const kit::Picture picture = kit::Picture::named(item.image);
  if (picture.isNull()) return;
  add<kit::ImageView>(place, picture)->setTouchable(false);
  if (movingImage_) return;
  const kit::Picture marker = kit::Picture::named(item.imageSel);
  movingImage_ = add<kit::ImageView>(QRectF({0, 0}, marker.size()), marker);
}

void ZRTabView::select(int index, bool animated) {
  if (index < 0 || index >= int(btns_.size())) return;
  selected_ = index;
  if (bolImageOnly_) {
    if (movingImage_)
      kit::animate(animated ? 0.2 : 0, 0, kit::Curve::Linear,
                   [&] { movingImage_->setFrame(btns_[size_t(index)]->frame()); });
    return;
  }
  for (size_t i = 0; i < btns_.size(); ++i) {
    const bool isSelected = int(i) == index;
    btns_[i]->setBackgroundImage(kit::Picture::named(isSelected ? items_[i].imageSel : items_[i].image));
    btns_[i]->setTitleColor(isSelected ? wordColorSel : wordColor);
  }
}

void ZRTabView::choose(int index, bool animated) {
  if (canClick && index != selected_) tell(index, animated);
}

void ZRTabView::tell(int index, bool animated) {
  select(index, animated);
  if (didSelectItem) didSelectItem(index);
}

void ZRTabView::tabItemChangeByTag(int index) { choose(index, false); }

void ZRTabView::tabItemNewChangeByTag(int index) {
  if (canClick) tell(index, false);
}

void ZRTabView::tabItemChangeByTagWithOutFresh(int index) {
  if (canClick) select(index, false);
}

void ZRTabView::cleanTabView(int index) { select(index, false); }

void ZRTabView::tabNameChange(int index, const QString& name) {
  if (!bolImageOnly_ && index >= 0 && index < int(btns_.size())) btns_[size_t(index)]->setTitle(name);
}
