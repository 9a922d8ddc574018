#include "camera/dressing.h"

#include <QKeyEvent>

#include "camera/watermarks.h"
#include "core/preference_manager.h"
#include "kit/text_table.h"
#include "screens/busy.h"
#include "screens/zr_alert_view.h"

namespace camera {
namespace {

constexpr double tabHeight = 30, tabWidth = 92;
constexpr QRectF shelfPlace(0, tabHeight, kit::screenWidth, Dressing::height - tabHeight);
constexpr const char* names[] = {"TKN_EDIT_FILTER", "TKN_EDIT_ORNAMENT", "TKN_WATERMARK"};
enum Tab { Filters, Stickers, Watermarks };

/// It leaves the space bar to the shutter.
class Pills : public kit::ScrollView {
 public:
  using ScrollView::ScrollView;
  bool key(const QKeyEvent& event) override { return event.key() != Qt::Key_Space && ScrollView::key(event); }
};

Shot withoutPicture(Shot shot) {
  shot.picture = {};
  return shot;
}

/// One after the other, in as many rows as they need.
void fill(kit::ScrollView& shelf, const std::vector<Watermark>& all, std::function<void(const QString&)> chosen) {
  constexpr double height = 34, gap = 8;
  shelf.removeAllSubviews();
  QPointF at(10, 8);
  for (const Watermark& one : all) {
    const auto pill = shelf.add<kit::Button>(QRectF(), [chosen, text = one.text] { chosen(text); });
    pill->setFont(kit::font(13));
    pill->setTitle(one.text);
    pill->setTitleColor(kit::look::text);
    pill->setImage(kit::Picture::named(one.picture));
    pill->setTitleInsets({6, 0, 0, 0});
    pill->setBackground(kit::look::card);
    pill->setCornerRadius(height / 2);
    const double width = std::min(pill->sizeThatFits({}).width() + 28, kit::screenWidth - 20);
    if (at.x() + width > kit::screenWidth - 10) at = {10, at.y() + height + gap};
    pill->setFrame({at, QSizeF(width, height)});
    at.rx() += width + gap;
  }
  shelf.setContentSize({kit::screenWidth, at.y() + height + gap});
}

}  // namespace

Dressing::Dressing(double top, QRectF picture, const Shot& shot)
    : View({0, top, kit::screenWidth, height}),
      ornaments(effects::makeOrnamentLayer(picture)),
      about_(withoutPicture(shot)),
      filter_{.id = shot.effect} {
  effects::setOrnaments(*ornaments, shot.ornaments);
  for (int i = 0; i < int(std::size(names)); ++i) {
    tabs_.push_back(add<kit::Button>(QRectF(4 + tabWidth * i, 0, tabWidth, tabHeight), [this, i] { show(i); }));
    tabs_.back()->setTitle(kit::localized(names[i]));
    tabs_.back()->setTitleColor(kit::look::secondText);
    tabs_.back()->setTitleColor(kit::look::accent, kit::Button::State::Selected);
    tabs_.back()->setFont(kit::font(13));
  }
  frame_ = add<kit::Button>(QRectF(276, 0, 44, tabHeight), [this] { switchFrame(!frame_->isSelected()); });
  frame_->setImage(kit::Picture::named("camera_frame"));
  frame_->setImage(kit::Picture::named("camera_frame_on"), kit::Button::State::Selected);
  frame_->setHidden(true);

  watermarks_ = kit::make<Pills>(shelfPlace);
  shelves_ = {nullptr, effects::makeOrnamentShelf(shelfPlace, [this](auto chosen) { lay(chosen); }), watermarks_};
}

/// The market may have brought new filters meanwhile.
void Dressing::didMoveToWindow() {
  if (phoneWindow() && tab_ == Filters) show(Filters);
}

void Dressing::show(int tab) {
  if (const auto& shown = shelves_[size_t(tab_)]) shown->removeFromSuperview();
  tab_ = tab;
  for (int i = 0; i < int(tabs_.size()); ++i) tabs_[size_t(i)]->setSelected(i == tab);
  if (tab == Filters) {
    filters_ = effects::makeFilterShelf(shelfPlace, filter_.id, [this](const auto& filter) { choose(filter); });
    shelves_[Filters] = filters_.view;
  }
  addSubview(shelves_[size_t(tab)]);
  if (tab == Watermarks) showWatermarks();
}

bool Dressing::key(const QKeyEvent& event) {
  const int tab = event.key() - Qt::Key_1;
  const bool good = tab >= 0 && tab < int(tabs_.size());
  if (good) show(tab);
  return good;
}

// Filters

void Dressing::chooseFilter(const QString& id) { filters_.choose(id); }

void Dressing::choose(const ZRImageFilterObj& filter) {
  filter_ = filter;
  const QString known = "savead" + filter.id;
  const bool special = !filter.recipe.frame.isNull() || !filter.notice.isEmpty();
  if (special && preferences().getStringWithKey(known).isNull()) {
    preferences().setStringWithKey("1", known);
    preferences().setBolHaveRect(true);
    if (!filter.notice.isEmpty()) kit::make<ZRAlertView_X>(filter.notice)->showInView();
  }
  frame_->setHidden(filter.recipe.frame.isNull());
  switchFrame(preferences().getBolHaveRect());
}

void Dressing::switchFrame(bool on) {
  frame_->setSelected(on);
  if (on != preferences().getBolHaveRect()) preferences().setBolHaveRect(on);
  if (on_change) on_change();
}

bool Dressing::hasFrame() const { return !filter_.recipe.frame.isNull() && frame_->isSelected(); }

effects::Recipe Dressing::recipe() const {
  effects::Recipe recipe = filter_.recipe;
  if (!hasFrame()) recipe.frame = {};
  return recipe;
}

// Stickers and watermarks

void Dressing::lay(const effects::Ornament& ornament) {
  std::vector<effects::Ornament> all = effects::ornaments(*ornaments);
  all.push_back(ornament);
  effects::setOrnaments(*ornaments, all);
}

void Dressing::showWatermarks() {
  const auto write = [this](const QString& text) {
    constexpr double lineHeight = 0.08;
    const auto all = effects::ornaments(*ornaments);
    const auto lines = std::ranges::count_if(all, [](const auto& one) { return !one.text.isNull(); });
    lay({.text = text, .center = {0.5, 0.92 - lineHeight * double(lines % 10)}, .width = 0.45});
  };
  if (watermarks_->contentSize().isEmpty()) fill(*watermarks_, watermarksAtHand(about_), write);
  screens::work(
      *this, [shot = dressed(about_)] { return findWatermarks(shot); },
      [this, write](const std::vector<Watermark>& found) {
        fill(*watermarks_, found, write);
        if (!found.empty()) return;
        const QRectF place(10, 8, kit::screenWidth - 20, 34);
        watermarks_
            ->add<kit::Label>(place, kit::localized("TKN_WATERMARK_NONE"), kit::font(13), kit::look::secondText)
            ->setAlignment(Qt::AlignCenter);
      });
}

Shot Dressing::dressed(Shot shot) const {
  shot.effect = filter_.id;
  shot.ornaments = effects::ornaments(*ornaments);
  return shot;
}

QImage dress(const QImage& picture, const effects::Recipe& recipe,
             const std::vector<effects::Ornament>& ornaments) {
  QImage dressed = effects::apply(recipe, picture);
  if (!ornaments.empty())
    QPainter(&dressed).drawImage(dressed.rect(), effects::drawOrnaments(ornaments, dressed.size()));
  return dressed;
}

}  // namespace camera
