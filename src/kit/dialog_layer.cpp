#include "kit/dialog_layer.h"

#include <QKeyEvent>
#include <algorithm>
#include <numeric>

#include "kit/animation.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double alertWidth = 270, sheetMargin = 8, buttonHeight = 46, padding = 18;

std::shared_ptr<View> makePanel(View& card) {
  auto panel = card.add<View>();
  panel->setBackground(look::card);
  panel->setCornerRadius(10);
  return panel;
}

}  // namespace

DialogLayer::DialogLayer(Place place) : card(add<View>()), panel_(makePanel(*card)), place_(place) {
  texts_ = panel_->add<ScrollView>();
  texts_->scrollsToTop = false;
  texts_->setBounces(false);
}

void DialogLayer::addText(const QString& text, const QFont& font, QColor color) {
  if (text.isEmpty()) return;
  auto label = texts_->add<Label>(QRectF(), text, font, color);
  label->setLines(0);
  label->setAlignment(Qt::AlignCenter);
}

void DialogLayer::addButton(const QString& title, QColor color, bool bold) {
  const int number = int(buttons_.size());
  auto button = make<Button>(QRectF(), [this, number] {
    if (on_press) on_press(number);
  });
  button->setTitle(title);
  button->setTitleColor(color);
  button->setFont(font(17, bold));
  button->setCornerRadius(10);
  buttons_.push_back(button);
}

void DialogLayer::setContent(std::shared_ptr<View> view) {
  if (content_) content_->removeFromSuperview();
  content_ = std::move(view);
  if (content_) panel_->addSubview(content_);
  setNeedsLayout();
}

void DialogLayer::layoutSubviews() {
  for (const auto& line : std::exchange(lines_, {})) line->removeFromSuperview();
  std::vector<int> inPanel(buttons_.size());
  std::iota(inPanel.begin(), inPanel.end(), 0);
  const bool apart = place_ == Place::Bottom && cancel >= 0;
  if (apart) inPanel.erase(inPanel.begin() + cancel);
  const double wide = place_ == Place::Middle ? alertWidth : width() - 2 * sheetMargin;
  double high = fillPanel(*panel_, wide, inPanel);
  if (apart) {
    if (!cancelPanel_) cancelPanel_ = makePanel(*card);
    double y = 0;
    placeButtons(*cancelPanel_, wide, {cancel}, y);
    cancelPanel_->setFrame({0, high + sheetMargin, wide, y});
    high += sheetMargin + y;
  }
  const double top = place_ == Place::Middle ? std::round((height() - high) / 2) : height() - high - sheetMargin;
  card->setFrame({(width() - wide) / 2, top, wide, high});
}

double DialogLayer::fillPanel(View& panel, double wide, std::vector<int> buttons) {
  double y = 0;
  for (const auto& label : texts_->subviews()) {
    const double high = label->sizeThatFits({wide - 2 * padding, 10000}).height();
    label->setFrame({0, y, wide - 2 * padding, high});
    y += high + 6;
  }
  const double texts = std::max(0.0, y - 6);
  texts_->setContentSize({wide - 2 * padding, texts});
  const double others = buttonHeight * double(buttons.size() + (place_ == Place::Bottom)) + 2 * padding +
                        (content_ ? content_->height() : 0);
  const double shown = std::min(texts, std::max(60.0, height() - 2 * statusBand - others));
  texts_->setFrame({padding, padding, wide - 2 * padding, shown});
  y = texts > 0 ? shown + 2 * padding : 0;
  if (content_) {
    content_->setFrame({(wide - content_->width()) / 2, y, content_->width(), content_->height()});
    y += content_->height();
  }
  placeButtons(panel, wide, buttons, y);
  panel.setFrame({0, 0, wide, y});
  return y;
}

void DialogLayer::placeButtons(View& panel, double wide, const std::vector<int>& buttons, double& y) {
  const auto line = [&](QRectF frame) {
    lines_.push_back(panel.add<View>(frame));
    lines_.back()->setBackground(look::hairline);
  };
  const auto fits = [&](int each) {
    return buttons_[size_t(each)]->sizeThatFits({wide, buttonHeight}).width() < wide / 2 - 16;
  };
  const bool beside =
      place_ == Place::Middle && buttons.size() == 2 && std::all_of(buttons.begin(), buttons.end(), fits);
  const double share = beside ? wide / 2 : wide;
  double x = 0;
  for (const int each : buttons) {
    const auto& button = buttons_[size_t(each)];
    if (button->superview() != &panel) panel.addSubview(button);
    button->setFrame({x, y, share, buttonHeight});
    if (x == 0 && y > 0) line({0, y, wide, 0.5});
    if (x > 0) line({x, y, 0.5, buttonHeight});
    x = beside && x == 0 ? share : 0;
    if (x == 0) y += buttonHeight;
  }
}

void DialogLayer::slide(bool in) {
  setBackground(rgb(0, in ? 0.4 : 0));
  if (place_ == Place::Bottom) {
    card->setTransform(in ? QTransform() : QTransform::fromTranslate(0, card->height() + sheetMargin));
  } else {
    card->setAlpha(in ? 1 : 0);
    card->setTransform(in ? QTransform() : QTransform::fromScale(1.12, 1.12));
  }
}

void DialogLayer::enter() {
  withoutAnimation([this] {
    layoutIfNeeded();
    slide(false);
  });
  animate(0.25, 0, Curve::EaseOut, [this] { slide(true); });
}

void DialogLayer::leave(bool animated, std::function<void()> gone) {
  setTouchable(false);
  gone_ = std::move(gone);
  animate(
      animated ? 0.2 : 0, [this] { slide(false); }, [self = shared_from_this(), this](bool) { endLeaving(); });
}

void DialogLayer::endLeaving() {
  const auto gone = std::exchange(gone_, {});
  if (!gone) return;
  removeFromSuperview();
  gone();
}

View* DialogLayer::hitTest(QPointF point) {
  View* hit = View::hitTest(point);
  return hit || !isTouchable() ? hit : this;
}

bool DialogLayer::touch(const Touch& touch) {
  const bool outside = !card->frame().contains(convertFromWindow(touch.position));
  if (touch.phase == Touch::Phase::Ended && outside && place_ == Place::Bottom && cancel >= 0) on_press(cancel);
  return true;
}

void DialogLayer::mark(Button& button, bool on) { button.setBackground(on ? look::page : QColor()); }

void DialogLayer::highlight(int button) {
  if (highlighted_ >= 0) mark(*buttons_[size_t(highlighted_)], false);
  highlighted_ = button;
  if (highlighted_ >= 0) mark(*buttons_[size_t(highlighted_)], true);
}

bool DialogLayer::key(const QKeyEvent& event) {
  const int count = int(buttons_.size());
  const auto press = [this](int button) {
    if (button >= 0 && isTouchable() && on_press) on_press(button);
  };
  switch (event.key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
      press(highlighted_ >= 0 ? highlighted_ : proposed);
      break;
    case Qt::Key_Escape:
      press(cancel);
      break;
    case Qt::Key_Tab:
    case Qt::Key_Down:
    case Qt::Key_Right:
      if (count) highlight((highlighted_ + 1) % count);
      break;
    case Qt::Key_Backtab:
    case Qt::Key_Up:
    case Qt::Key_Left:
      if (count) highlight((std::max(highlighted_, 0) + count - 1) % count);
      break;
    default:
      break;
  }
  return true;
}

}  // namespace kit
