#include "effects/filter_market_controller.h"
#include "effects/image_filter_manage.h"
#include "effects/label_writer.h"
#include "effects/shelf.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/open.h"

namespace effects {
namespace {

constexpr const char* stickers[] = {"sticker_hearts",   "sticker_hello", "sticker_blossom", "sticker_today",
                                    "sticker_sparkles", "sticker_yummy", "sticker_glasses", "sticker_like",
                                    "sticker_crown",    "sticker_cat",   "sticker_sun",     "sticker_rainbow",
                                    "sticker_coffee",   "sticker_cake",  "sticker_balloon", "sticker_kiss",
                                    "sticker_flame",    "sticker_moon",  "sticker_plane"};

/// The label, what the user got in packages, what comes with the client, and the way to more.
class Stickers : public Shelf {
 public:
  Stickers(QRectF frame, std::function<void(const Ornament&)> chosen) : Shelf(frame), chosen_(std::move(chosen)) {
    fill({});
    on_choose = [this](int at) { take(at); };
  }

 protected:
  /// The market may have brought new ones.
  void didMoveToWindow() override {
    Shelf::didMoveToWindow();
    if (!phoneWindow()) return;
    kit::work([] { return ImageFilterManage::sharedImageFilterManage().stickers(); },
              kit::guard(this, [this](const std::vector<ZRImageFilterObj>& packages) { fill(packages); }));
  }

 private:
  void fill(const std::vector<ZRImageFilterObj>& packages) {
    std::vector<Ornament> all;
    for (const ZRImageFilterObj& package : packages)
      for (const QImage& sticker : package.stickers) all.push_back({.picture = sticker});
    for (const char* sticker : stickers) all.push_back({.sticker = sticker});
    if (all == all_) return;
    all_ = std::move(all);
    std::vector<Item> items{{kit::Picture::named("label"), kit::localized("TKN_LABEL"), true}};
    for (const Ornament& one : all_)
      items.push_back({one.picture.isNull() ? kit::Picture::named(one.sticker) : small(one.picture), {}, true});
    items.push_back({kit::Picture::named("market"), kit::localized("TKN_MARKET_MORE"), true});
    setItems(items);
  }

  /// On a ground where white ones show too.
  static kit::Picture small(const QImage& sticker) {
    constexpr int side = 120;
    const QImage scaled = sticker.scaled(side - 20, side - 20, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    QImage tile(side, side, QImage::Format_RGB32);
    tile.fill(kit::look::hint);
    QPainter(&tile).drawImage((side - scaled.width()) / 2, (side - scaled.height()) / 2, scaled);
    tile.setDevicePixelRatio(2);
    return tile;
  }

  void take(int at) {
    if (at == 0) return writeLabel({.width = 0.6}, chosen_);
    if (at <= int(all_.size())) return chosen_(all_[size_t(at - 1)]);
    screens::push(std::make_shared<FilterMarketController>(FilterMarketController::Goods::Stickers));
  }

  const std::function<void(const Ornament&)> chosen_;
  std::vector<Ornament> all_;
};

}  // namespace

std::shared_ptr<kit::View> makeOrnamentShelf(QRectF frame, std::function<void(const Ornament&)> chosen) {
  return kit::make<Stickers>(frame, std::move(chosen));
}

}  // namespace effects
