#include "effects/filter_market_controller.h"

#include <cmath>

#include "core/reply.h"
#include "effects/image_filter_manage.h"
#include "kit/animation.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/busy.h"

namespace effects {
namespace {

ImageFilterManage& catalogue() { return ImageFilterManage::sharedImageFilterManage(); }

class Heading : public GDataObjectV2 {
 public:
  explicit Heading(QString title) : title_(std::move(title)) {}
  int getCellHeight() override { return 32; }
  std::shared_ptr<kit::View> createCell() override {
    const auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
    row->add<kit::Label>(QRectF(10, 0, kit::screenWidth - 20, getCellHeight()), title_, kit::font(12),
                         kit::look::secondText);
    return row;
  }

 private:
  const QString title_;
};

}  // namespace

void FilterMarketController::viewDidLoad() {
  const bool areFilters = goods_ == Goods::Filters;
  SetVersion7BgColor();
  initBasicTitle(kit::localized(areFilters ? "TKN_MARKET_TITLE" : "TKN_MARKET_STICKERS"));
  initLeftButton();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->separator = kit::look::hairline;
  list_->extendDelegate = kit::self(this);
  list_->setEndOfTable(true);
  list_->setEmptyText(kit::localized(areFilters ? "TKN_MARKET_EMPTY" : "TKN_MARKET_NO_STICKERS"));
  show();
  list_->refreshTable(false);
}

bool FilterMarketController::reloadTableWithData(const QString&) {
  screens::work(
      *this, [] { return catalogue().freshFilter(); },
      [this](bool arrived) { arrived ? onceLetGo([this] { show(); }) : list_->loadNormalStatus(); });
  return true;
}

void FilterMarketController::show() {
  const QStringList ids = catalogue().ownFilters();
  std::vector<std::shared_ptr<MarketRow>> elsewhere, others;
  own_.clear();
  for (const QJsonObject& offer : catalogue().market()) {
    if ((reply::text(offer, "type") == "sticker") != (goods_ == Goods::Stickers)) continue;
    const auto row = std::make_shared<MarketRow>(offer);
    (row->isOwn() ? own_ : reply::flag(offer, "is_add") ? elsewhere : others).push_back(row);
  }
  std::ranges::sort(own_, {}, [&](const auto& row) { return ids.indexOf(row->id()); });
  for (size_t i = 0; i < own_.size(); ++i) {
    own_[i]->on_hold = kit::guard(this, [this, i](kit::Gesture::State state, QPointF at) { drag(i, state, at); });
    own_[i]->on_step = kit::guard(this, [this, i](int by) { step(i, by); });
  }

  list_->resetCell();
  append("TKN_MARKET_YOURS", own_);
  append("TKN_MARKET_ELSEWHERE", elsewhere);
  append(own_.empty() && elsewhere.empty() ? nullptr : "TKN_MARKET_NEW", others);
  list_->reloadCell();
}

void FilterMarketController::append(const char* title, const std::vector<std::shared_ptr<MarketRow>>& rows) {
  if (title && !rows.empty()) list_->appendCell(std::make_shared<Heading>(kit::localized(title)));
  for (const auto& row : rows) list_->appendCell(row);
}

/// Another one of the row follows the finger, and the others make room for it.
void FilterMarketController::drag(size_t row, kit::Gesture::State state, QPointF at) {
  using State = kit::Gesture::State;
  const auto held = own_[row]->shown();
  if (!held) return;
  if (state == State::Began) {
    const auto same = std::make_shared<MarketRow>(own_[row]->cellData);
    dragged_ = {row, row, at, same, same->createCell()};
    dragged_.shown->setFrame(held->convertTo(view().get(), held->bounds()));
    dragged_.shown->setShadow(kit::rgb(0, 0.3), 8);
    view()->addSubview(dragged_.shown);
    held->setAlpha(0);
  }
  if (!dragged_.shown) return;
  if (state == State::Ended || state == State::Cancelled) return drop();

  const double way = at.y() - dragged_.grip.y();
  dragged_.shown->setTransform(QTransform::fromTranslate(0, way));
  const int last = int(own_.size()) - 1;
  dragged_.to = size_t(std::clamp(int(row) + int(std::lround(way / MarketRow::height)), 0, last));
  kit::animate(0.15, [this, row] {
    for (size_t i = 0; i < own_.size(); ++i) {
      const int by = i > row && i <= dragged_.to ? -1 : i < row && i >= dragged_.to ? 1 : 0;
      if (const auto view = own_[i]->shown(); view && i != row)
        view->setTransform(QTransform::fromTranslate(0, by * MarketRow::height));
    }
  });
}

void FilterMarketController::drop() {
  std::exchange(dragged_.shown, nullptr)->removeFromSuperview();
  move(dragged_.from, dragged_.to);
}

void FilterMarketController::step(size_t row, int by) {
  const int to = int(row) + by;
  if (to < 0 || to >= int(own_.size())) return;
  move(row, size_t(to));
  kit::onMain(kit::guard(this, [this, to] {
    if (to < int(own_.size())) own_[size_t(to)]->enter();
  }));
}

void FilterMarketController::move(size_t from, size_t to) {
  QStringList ids;
  for (const auto& row : own_) ids << row->id();
  ids.move(qsizetype(from), qsizetype(to));
  catalogue().setOrder(ids);
  show();
}

}  // namespace effects
