#include "screens/older/zr_home_menu_view.h"

#include <algorithm>

#include "kit/animation.h"
#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/text_table.h"

namespace {

constexpr int shownItems = 5;  // the rest scrolls
constexpr double openHeight = 435;

}  // namespace

ZRHomeMenuView::ZRHomeMenuView(QRectF closed, const QStringList& items) : View(closed), closeRect_(closed) {
  const int count = int(items.size());
  const double high = count < shownItems ? count * 40 + 20 : 190;
  add<kit::ImageView>(QRectF(85, 0, 150, high), kit::Picture::named("homemenubg.png").stretchable(0, 20));
  auto list = add<kit::ScrollView>(QRectF(85, 9, 150, high - 16));
  list->setScrollable(count >= shownItems);
  list->scrollsToTop = false;
  list->setContentSize({150, count * 40.0});
  const bool isEnglish = kit::isEnglish();
  for (int item = 0; item < count; ++item) {
    auto button = list->add<kit::Button>(QRectF(10, 38 * item + 4, 132, 36), [this, item] {
      if (selectMenu) selectMenu(item, buttons_[size_t(item)]->title());
    });
    button->setTitle(items[item]);
    button->setFont(kit::font(16));
    button->setTitleColor(Qt::white, kit::Button::State::Highlighted);
    button->setBackgroundImage(kit::Picture::named("selectedmenubg.png"), kit::Button::State::Highlighted);
    if (isEnglish) {
      button->setAlignment(Qt::AlignLeft);
      button->setTitleInsets({10, 0, 0, 0});
    }
    buttons_.push_back(button);
  }
  focusBtn(0);
  setClipsToBounds(true);
}

void ZRHomeMenuView::openMenu() {
  open_ = true;
  kit::animate(0.2, 0, kit::Curve::Linear, [this] {
    setFrame({closeRect_.topLeft(), QSizeF(closeRect_.width(), openHeight)});
  });
}

void ZRHomeMenuView::closeMenu() {
  open_ = false;
  setFrame(closeRect_);
}

void ZRHomeMenuView::doMenu() { open_ ? closeMenu() : openMenu(); }

void ZRHomeMenuView::focusBtn(int item) {
  for (int at = 0; at < int(buttons_.size()); ++at) {
    kit::Button& button = *buttons_[size_t(at)];
    const bool isChosen = at == item;
    button.setTitleColor(isChosen ? kit::rgb(0x30365A) : Qt::black);
    button.setBackgroundImage(isChosen ? kit::Picture::named("currentselectedmenubg.png") : kit::Picture());
  }
}

bool ZRHomeMenuView::touch(const kit::Touch& touch) {
  if (touch.phase != kit::Touch::Phase::Began) return true;
  const auto kept = shared_from_this();
  if (doMenuOutside) doMenuOutside();
  closeMenu();
  return true;
}
