#include "effects/filter_market_controller.h"
#include "effects/image_filter_manage.h"
#include "effects/open.h"
#include "effects/shelf.h"
#include "kit/text_table.h"
#include "screens/open.h"

namespace effects {
namespace {

class Filters : public Shelf {
 public:
  using Shelf::Shelf;
  std::function<void(const ZRImageFilterObj&)> chosen;

  void fill(std::vector<ZRImageFilterObj> all) {
    all_ = std::move(all);
    std::vector<Item> items;
    for (const ZRImageFilterObj& filter : all_) items.push_back({filter.icon, filter.name});
    items.push_back({kit::Picture::named("market"), kit::localized("TKN_MARKET_TITLE"), true});
    setItems(items);
    takesArrows = true;
    on_choose = [this](int at) {
      if (at == int(all_.size()))
        return screens::push(std::make_shared<FilterMarketController>(FilterMarketController::Goods::Filters));
      chooseFilter(all_[size_t(at)].id);
    };
  }
  void chooseFilter(const QString& id) {
    if (all_.empty()) return;
    const QString now = ImageFilterManage::sharedImageFilterManage().filter(id).id;
    auto found = std::ranges::find(all_, now, &ZRImageFilterObj::id);
    if (found == all_.end()) found = all_.begin();  // it has gone, or never was here
    choose(int(found - all_.begin()));
    chosen(*found);
  }

 private:
  std::vector<ZRImageFilterObj> all_;
};

}  // namespace

FilterShelf makeFilterShelf(QRectF frame, const QString& id, std::function<void(const ZRImageFilterObj&)> chosen) {
  const auto shelf = kit::make<Filters>(frame);
  const auto held = std::weak_ptr(shelf);
  shelf->chosen = std::move(chosen);
  kit::work(filters, [held, id](std::vector<ZRImageFilterObj> all) {  // their pictures take a while the first time
    const auto shelf = held.lock();
    if (!shelf) return;
    shelf->fill(std::move(all));
    shelf->chooseFilter(id);
  });
  return {shelf, [held](const QString& id) {
            if (const auto shelf = held.lock()) shelf->chooseFilter(id);
          }};
}

}  // namespace effects
