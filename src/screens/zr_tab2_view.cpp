#include "screens/zr_tab2_view.h"

#include <numeric>

#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/text_table.h"

void ZRTab2View::setImageWidth(double width, double height, QColor normal, QColor selected) {
  imgWidth_ = width;
  imgHeight_ = height;
  wordColor_ = normal;
  wordColorSel_ = selected;
}

void ZRTab2View::loadItems(const QStringList& titles) {
  wordColor_ = kit::look::secondText;
  wordColorSel_ = kit::look::accent;
  addPanel();
  std::vector<Item> items;
  for (const QString& title : titles) items.push_back({title, {}, {}});
  addTabs(items, 0, [this](Tab& tab) {
    tab.button->setFont(kit::font(15));
    tab.button->setTitle(tab.item.title);
    const double title = ZRUtilities::getTxtLength(tab.item.title, 15, 150);
    const QRectF place(tab.place.center().x() + title / 2 - 2, 9, 8, 8);
    addRedIcon(tab, *this, place);
  });
}

void ZRTab2View::loadFriendItems(const std::vector<Item>& items, int index) {
  addPanel();
  const bool isWide = width() >= kit::screenWidth;
  const double lift = isWide ? 0 : 5, gap = isWide ? 5 : -3;
  const int fontSize = isWide && !kit::isEnglish() ? 16 : 14;
  const double middle = int(height()) / 2.0 - lift + kit::statusBand / 2 - 2;
  // In a wide row each has what its words need, and an equal share of what is left.
  std::vector<double> words;
  for (const Item& item : items)
    words.push_back(std::ceil(ZRUtilities::getTxtLength(item.title, fontSize, 150)) + 2);
  const double left = width() - room_ - std::accumulate(words.begin(), words.end(), 0.0);
  const double around = left / double(items.size()) - imgWidth_ - gap;
  if (isWide)
    for (const double each : words) widths_.push_back(imgWidth_ + gap + each + around);
  addTabs(items, index, [&](Tab& tab) {
    const double x = tab.place.x() + (isWide ? around / 2 : 16);
    const double caption = isWide ? words[tabs_.size()] : tab.place.width() - 30;
    addPicture(tab, {x, middle - imgHeight_ / 2, imgWidth_, imgHeight_},
               {x + imgWidth_ + gap, middle - 8, caption, 18}, kit::font(fontSize));
    tab.caption->setTextShadow(shadColor, {0, 1});
    if (tabs_.empty()) addRedIcon(tab, *tab.picture, {imgWidth_ - 6, -2, 8, 8});
    tab.button->on_double_down = [this, item = int(tabs_.size())] {
      if (doubleClickItem) doubleClickItem(item);
    };
  });
}

void ZRTab2View::loadItems(const std::vector<Item>& items, int index) {
  wordColor_ = kit::look::secondText;
  wordColorSel_ = kit::look::accent;
  add<kit::ImageView>(bounds(), kit::Picture::named("event_top_backImg.png"));
  const kit::Picture marker = kit::Picture::named("event_top_sel.png");
  movingImage_ = add<kit::ImageView>(QRectF({0, 0}, marker.size()), marker);
  addTabs(items, index, [&](Tab& tab) {
    const QRectF picture(tab.place.x() + 40, (int(height()) - 20) / 2.0, 20, 20);
    addPicture(tab, picture, {picture.right() + 5, picture.y(), 100, 20}, kit::font(16));
  });
}

void ZRTab2View::addPanel() {
  panel_ = add<View>(bounds());
  panel_->setBackground(kit::look::bar);
  hairline_ = panel_->add<View>(QRectF(0, height() - 1, kit::screenWidth, 1));
  hairline_->setBackground(kit::rgb(0, 0.2));
}

void ZRTab2View::addTabs(const std::vector<Item>& items, int index, const std::function<void(Tab&)>& build) {
  for (const Item& item : items) {
    const int at = int(tabs_.size());
    const double wide = widths_.empty() ? int(width() / double(items.size())) : widths_[size_t(at)];
    Tab tab{item, QRectF(tabs_.empty() ? 0 : tabs_.back().place.right(), 0, wide, int(height()))};
    tab.button = kit::make<kit::Button>(tab.place, [this, at] { setSelItem(at); });
    build(tab);
    addSubview(tab.button);
    tabs_.push_back(tab);
  }
  show(index);
}

void ZRTab2View::addPicture(Tab& tab, QRectF picture, QRectF caption, const QFont& font) {
  tab.picture = add<kit::ImageView>(picture);
  tab.caption = add<kit::Label>(caption, tab.item.title, font);
}

void ZRTab2View::addRedIcon(Tab& tab, View& over, QRectF place) {
  tab.redIcon = over.add<kit::ImageView>(place, kit::Picture::named("event_top_new_red.png"));
  tab.redIcon->setHidden(true);
}

void ZRTab2View::setBack() {
  if (!panel_) return;
  panel_->setBackground(QColor());
  hairline_->setHidden(true);
  panel_->add<View>(QRectF((width() - 237) / 2, height() - 1, 237, 1))->setBackground(kit::rgb(0x3B485D));
}

void ZRTab2View::show(int index) {
  if (!has(index)) return;
  selected_ = index;
  for (const Tab& tab : tabs_) {
    const bool isSelected = &tab == &tabs_[size_t(index)];
    const QColor color = isSelected ? wordColorSel_ : wordColor_;
    tab.button->setTitleColor(color);
    if (!tab.picture) continue;
    tab.picture->setImage(kit::Picture::named(isSelected ? tab.item.selectedImage : tab.item.unselectedImage));
    tab.caption->setColor(color);
  }
  const QRectF place = tabs_[size_t(index)].place;
  if (movingImage_) movingImage_->setFrame({int(place.center().x() - 9.5) * 1.0, 0, 19, height()});
}

void ZRTab2View::tell(int index) {
  kit::animate(0.2, 0, kit::Curve::Linear, [&] { show(index); });
  if (didSelectItem) didSelectItem(index);
}

void ZRTab2View::setSelItem(int index) {
  if (has(index) && index != selected_ && (canClick || tabs_[size_t(index)].picture)) tell(index);
}

void ZRTab2View::tabItemNewChangeByTag(int index) {
  if (has(index) && canClick) tell(index);
}

void ZRTab2View::tabItemChangeByTagWithOutFresh(int index) {
  if (canClick) show(index);
}

void ZRTab2View::cleanTabView(int index) { show(index); }

void ZRTab2View::tabNameChange(int index, const QString& name) {
  if (has(index)) tabs_[size_t(index)].button->setTitle(name);
}

void ZRTab2View::isShowRedIcon(bool show) {
  redShown_ = show;
  if (!tabs_.empty() && tabs_[0].picture && tabs_[0].redIcon) tabs_[0].redIcon->setHidden(!show);
}

void ZRTab2View::isShowMarketRedIcon(int item) {
  if (has(item) && tabs_[size_t(item)].redIcon) tabs_[size_t(item)].redIcon->setHidden(false);
}

void ZRTab2View::isHiddenMarketRedIcon(int item) {
  if (has(item) && tabs_[size_t(item)].redIcon) tabs_[size_t(item)].redIcon->setHidden(true);
}
