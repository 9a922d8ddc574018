#include "screens/custom_alert_view.h"

#include "kit/dialog_layer.h"

namespace {

using kit::DialogLayer;

/// Buttons and the panel behind them are pictures.
class SkinLayer : public DialogLayer {
 public:
  SkinLayer(Place place, const kit::Picture& background) : DialogLayer(place) {
    panel_->setBackground(QColor());
    panel_->setCornerRadius(0);
    panel_->setBackground(background);
  }

  void dress(int button, const QString& picture, QColor title) {
    const auto& dressed = buttons_[size_t(button)];
    dressed->setCornerRadius(0);
    dressed->setBackgroundImage(kit::Picture::named(picture));
    dressed->setTitleColor(title);
    panel_->addSubview(dressed);
  }

 protected:
  void mark(kit::Button& button, bool on) override { button.setAlpha(on ? 0.6 : 1); }

  /// The texts below each other, as far as there is room for them; the rest scrolls.
  double placeTexts(double top, double width, double room) {
    double high = 0;
    for (const auto& text : texts_->subviews()) {
      const double needs = text->sizeThatFits({width, 0}).height();
      text->setFrame({0, high, width, needs});
      high += needs;
    }
    texts_->setContentSize({width, high});
    texts_->setFrame({(panel_->width() - width) / 2, top, width, std::min(high, room)});
    return texts_->height();
  }
};

class AlertSkin : public SkinLayer {
 public:
  AlertSkin() : SkinLayer(Place::Middle, kit::Picture::named("alert_bg.png").stretchable(40, 70)) {}

  void styleMessage(Qt::Alignment alignment) {
    for (const auto& view : texts_->subviews()) {
      auto& message = static_cast<kit::Label&>(*view);
      message.setFont(kit::font(16));
      message.setColor(kit::look::secondText);
      message.setAlignment(alignment);
    }
  }

 protected:
  void layoutSubviews() override {
    constexpr double wide = 276, head = 72, foot = 30, gap = 6;
    constexpr QSizeF button(120, 49);
    const bool beside = buttons_.size() == 2;
    const double rows = beside ? 1 : double(buttons_.size());
    const double buttons = rows * (button.height() + gap) - gap;
    panel_->setFrame({0, 0, wide, 0});
    double y = head + placeTexts(head, 240, height() - head - buttons - foot - 15 - 2 * kit::statusBand);
    if (y > head) y += 15;
    double x = (wide - button.width() - (beside ? button.width() + gap : 0)) / 2;
    for (const auto& each : buttons_) {
      each->setFrame({{x, y}, button});
      (beside ? x : y) += gap + (beside ? button.width() : button.height());
    }
    const double high = buttons_.empty() ? y + 10 : buttons_.back()->frame().bottom() + foot;
    panel_->setFrame({0, 0, wide, high});
    card->setFrame({(width() - wide) / 2, std::round((height() - high) / 2), wide, high});
  }
};

class SheetSkin : public SkinLayer {
 public:
  SheetSkin() : SkinLayer(Place::Bottom, kit::Picture::named("action_bg.png").stretchable(100, 50)) {}

 protected:
  void layoutSubviews() override {
    constexpr double margin = 15, gap = 8;
    constexpr QSizeF button(290, 44);
    panel_->setFrame({0, 0, width(), 0});
    const double buttons = double(buttons_.size()) * (button.height() + gap) + gap;
    double y = margin;
    y += placeTexts(y, button.width(), height() - buttons - 3 * margin - (content_ ? content_->height() : 0));
    if (y > margin) y += margin;
    if (content_) {
      content_->setFrame({{(width() - content_->width()) / 2, y}, content_->bounds().size()});
      y += content_->height() + gap;
    }
    for (size_t at = 0; at < buttons_.size(); ++at) {
      if (int(at) == cancel && at > 0) y += gap;
      buttons_[at]->setFrame({{margin, y}, button});
      y += button.height() + gap;
    }
    const double high = y + margin - gap;
    panel_->setFrame({0, 0, width(), high});
    card->setFrame({0, height() - high, width(), high});
  }
};

}  // namespace

CustomAlertView::CustomAlertView(const QString&, const QString& message, const QStringList& buttons)
    : Alert(kit::make<AlertSkin>(), {}, message, buttons) {
  setBolUILeft(false);
  for (int at = 0; at < buttons.size(); ++at)
    static_cast<AlertSkin&>(*layer_).dress(
        at, at == 0 && buttons.size() > 1 ? "alert_cancel.png" : "alert_done.png", Qt::white);
}

void CustomAlertView::setBolUILeft(bool left) {
  static_cast<AlertSkin&>(*layer_).styleMessage(left ? Qt::AlignLeft : Qt::AlignHCenter);
}

CustomActionSheet::CustomActionSheet(const QString& title, Buttons buttons)
    : ActionSheet(kit::make<SheetSkin>(), title, buttons) {
  auto& skin = static_cast<SheetSkin&>(*layer_);
  for (int at = 0; at < count(); ++at) skin.dress(at, "action_normal.png", kit::look::accent);
  if (cancelIndex() >= 0) skin.dress(cancelIndex(), "action_cancel.png", kit::look::secondText);
  if (destructiveIndex() >= 0) skin.dress(destructiveIndex(), "action_destruction.png", Qt::white);
}
