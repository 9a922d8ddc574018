#include "effects/open.h"
#include "effects/shelf.h"
#include "kit/button.h"
#include "kit/dialogs.h"
#include "kit/image_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"

namespace effects {
namespace {

constexpr const char* stickers[] = {"sticker_hearts",   "sticker_hello", "sticker_blossom", "sticker_today",
                                    "sticker_sparkles", "sticker_yummy", "sticker_glasses", "sticker_like",
                                    "sticker_crown",    "sticker_cat",   "sticker_sun",     "sticker_rainbow",
                                    "sticker_coffee",   "sticker_cake",  "sticker_balloon", "sticker_kiss",
                                    "sticker_flame",    "sticker_moon",  "sticker_plane"};
constexpr QColor colors[] = {kit::look::card, kit::look::text, kit::look::accent, kit::look::alarm,
                             kit::rgb(0xF7C948)};
constexpr int longestLabel = 40;

/// The field, and the colours under it; the one chosen has a ring.
class Writing : public kit::View {
 public:
  Writing() : View({0, 0, 280, 100}), field(add<kit::TextField>(QRectF(10, 8, 260, 36))) {
    field->setBackground(kit::look::page);
    field->setCornerRadius(6);
    field->setInsets({10, 0, 10, 0});
    field->setPlaceholder(kit::localized("TKN_LABEL_HINT"));
    field->may_change = [this](int, int length, const QString& by) {
      return field->text().size() - length + by.size() <= longestLabel;
    };
    for (int i = 0; i < int(std::size(colors)); ++i) {
      const auto dot = add<kit::Button>(QRectF(16 + 52 * i, 52, 44, 44), [this, i] { choose(i); });
      dots_.push_back(dot->add<kit::View>(QRectF(8, 8, 28, 28)));
      dots_.back()->setBackground(colors[i]);
      dots_.back()->setCornerRadius(14);
      dots_.back()->setTouchable(false);
    }
    choose(0);
  }
  std::shared_ptr<kit::TextField> field;
  QColor color;

 private:
  void choose(int at) {
    color = colors[at];
    for (int i = 0; i < int(dots_.size()); ++i)
      dots_[size_t(i)]->setBorder(i == at ? 3 : 1, i == at ? kit::look::hint : kit::look::hairline);
  }
  std::vector<std::shared_ptr<kit::View>> dots_;
};

void writeLabel(std::function<void(const Ornament&)> written) {
  const auto writing = kit::make<Writing>();
  const auto sheet = std::make_shared<kit::ActionSheet>(
      kit::localized("TKN_LABEL"),
      kit::ActionSheet::Buttons{.cancel = kit::localized("TKN_CANCEL"), .others = {kit::localized("TKN_OK")}});
  sheet->setContent(writing);
  sheet->on_click = [writing, written = std::move(written)](int button) {
    const QString text = writing->field->text().trimmed();
    if (button == 0 && !text.isEmpty()) written({.text = text, .color = writing->color, .width = 0.6});
  };
  writing->field->on_return = [sheet = std::weak_ptr(sheet), writing = writing.get()] {
    writing->field->resignFirstResponder();
  };
  sheet->show();
  writing->field->becomeFirstResponder();
}

}  // namespace

std::shared_ptr<kit::View> makeOrnamentShelf(QRectF frame, std::function<void(const Ornament&)> chosen) {
  const auto shelf = kit::make<Shelf>(frame);
  std::vector<Shelf::Item> items{{kit::Picture::named("label"), kit::localized("TKN_LABEL"), true}};
  for (const char* sticker : stickers) items.push_back({kit::Picture::named(sticker), {}, true});
  shelf->setItems(items);
  shelf->on_choose = [chosen = std::move(chosen)](int at) {
    if (at == 0) return writeLabel(chosen);
    chosen({.sticker = stickers[at - 1]});
  };
  return shelf;
}

}  // namespace effects
