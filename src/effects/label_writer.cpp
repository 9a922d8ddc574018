#include "effects/label_writer.h"

#include "kit/button.h"
#include "kit/dialogs.h"
#include "kit/text_input.h"
#include "kit/text_table.h"

namespace effects {
namespace {

constexpr QColor colors[] = {kit::look::card, kit::look::text, kit::look::accent, kit::look::alarm,
                             kit::rgb(0xF7C948)};
constexpr int longestLabel = 40;

/// The field, and the colours under it; the one chosen has a ring.
class Writing : public kit::View {
 public:
  explicit Writing(const Ornament& label)
      : View({0, 0, 280, 100}), field(add<kit::TextField>(QRectF(10, 8, 260, 36))) {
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
    field->setText(label.text);
    const auto known = std::ranges::find(colors, label.color);
    choose(known == std::end(colors) ? 0 : int(known - colors));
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

}  // namespace

void writeLabel(const Ornament& label, std::function<void(const Ornament&)> written) {
  const auto writing = kit::make<Writing>(label);
  const auto sheet = std::make_shared<kit::ActionSheet>(
      kit::localized("TKN_LABEL"),
      kit::ActionSheet::Buttons{.cancel = kit::localized("TKN_CANCEL"), .others = {kit::localized("TKN_OK")}});
  sheet->setContent(writing);
  const auto finish = [label, writing = writing.get(), written = std::move(written)] {
    Ornament now = label;
    now.text = writing->field->text().trimmed();
    now.color = writing->color;
    if (!now.text.isEmpty()) written(now);
  };
  sheet->on_click = [finish](int button) {
    if (button == 0) finish();
  };
  writing->field->on_return = [sheet = std::weak_ptr(sheet), finish] {
    const auto shown = sheet.lock();
    if (!shown || !shown->isShown()) return;
    finish();
    shown->dismiss(0);
  };
  sheet->show();
  writing->field->becomeFirstResponder();
}

}  // namespace effects
