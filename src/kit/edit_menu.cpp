#include "kit/edit_menu.h"

#include <algorithm>

#include "kit/window.h"

namespace kit {

std::shared_ptr<EditMenu> EditMenu::open(Window& window, QRectF around, const std::vector<Item>& items) {
  constexpr double high = 36, gap = 8;
  if (items.empty()) return nullptr;
  auto menu = window.overlay().add<EditMenu>();
  menu->setFrame(window.overlay().bounds());
  menu->strip_ = menu->add<View>();
  menu->strip_->setBackground(look::text);
  menu->strip_->setCornerRadius(8);
  double x = 0;
  for (const Item& item : items) {
    auto button = menu->strip_->add<Button>(QRectF(), [menu = menu.get(), act = item.act] {
      const auto kept = menu->shared_from_this();
      menu->removeFromSuperview();
      act();
    });
    button->setTitle(item.title);
    button->setTitleColor(Qt::white);
    button->setFont(font(13));
    const double wide = button->sizeThatFits({screenWidth, high}).width() + 24;
    button->setFrame({x, 0, wide, high});
    if (x > 0) menu->strip_->add<View>(QRectF(x, 8, 0.5, high - 16))->setBackground(look::secondText);
    x += wide;
  }
  const bool above = around.top() - high - gap > statusBand;
  const double left = std::clamp(around.center().x() - x / 2, gap, std::max(gap, menu->width() - x - gap));
  menu->strip_->setFrame(
      {std::round(left), std::round(above ? around.top() - high - gap : around.bottom() + gap), x, high});
  return menu;
}

bool EditMenu::touch(const Touch& touch) {
  if (touch.phase == Touch::Phase::Began) return true;
  const auto kept = shared_from_this();
  removeFromSuperview();
  return true;
}

}  // namespace kit
