#include "effects/label_writer.h"
#include "effects/shelf.h"
#include "kit/text_table.h"

namespace effects {
namespace {

constexpr const char* stickers[] = {"sticker_hearts",   "sticker_hello", "sticker_blossom", "sticker_today",
                                    "sticker_sparkles", "sticker_yummy", "sticker_glasses", "sticker_like",
                                    "sticker_crown",    "sticker_cat",   "sticker_sun",     "sticker_rainbow",
                                    "sticker_coffee",   "sticker_cake",  "sticker_balloon", "sticker_kiss",
                                    "sticker_flame",    "sticker_moon",  "sticker_plane"};

}  // namespace

std::shared_ptr<kit::View> makeOrnamentShelf(QRectF frame, std::function<void(const Ornament&)> chosen) {
  const auto shelf = kit::make<Shelf>(frame);
  std::vector<Shelf::Item> items{{kit::Picture::named("label"), kit::localized("TKN_LABEL"), true}};
  for (const char* sticker : stickers) items.push_back({kit::Picture::named(sticker), {}, true});
  shelf->setItems(items);
  shelf->on_choose = [chosen = std::move(chosen)](int at) {
    if (at == 0) return writeLabel({.width = 0.6}, chosen);
    chosen({.sticker = stickers[at - 1]});
  };
  return shelf;
}

}  // namespace effects
