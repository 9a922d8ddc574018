#include "shell/left_menu.h"

#include "kit/text_table.h"
#include "screens/view_extras.h"
#include "screens/zr_msg_num_view.h"

using kit::Picture;

LeftMenu::LeftMenu() : View({0, 0, 280, whole}) {
  static constexpr std::pair<const char*, const char*> items[itemCount] = {
      {"TKN_LEFT_HOME", "left_page_button_home_ios7.png"},
      {"TKN_LEFT_PRIVATE_MESSAGE", "left_page_button_private_ios7.png"},
      {"TKN_LEFT_GOOD", "left_page_button_good_ios7.png"},
      {"TKN_LEFT_ATME", "left_page_button_at_ios7.png"},
      {"TKN_LEFT_COMMENT", "left_page_button_comment_ios7.png"},
      {"TKN_LEFT_NOTIFY", "left_page_button_notify_ios7.png"}};
  constexpr double wide = 120, high = 75, gap = 14, icon = 28;

  setBackground(Picture::named("left_page_btns_bt_ios7.png"));
  add<View>(QRectF(0, 0, width(), 1))->setBackground(kit::rgb(0xFFFFFF, 0.12));
  for (int i = 0; i < itemCount; ++i) {
    const QPointF at(13 + i % 2 * (wide + gap), 15 + i / 2 * (high + 10));
    auto button = add<kit::Button>(QRectF(at, QSizeF(wide, high)), [this, i] { on_choose(Item(i)); });
    button->setBackgroundImage(Picture::named("left_page_button_bg.png"));
    button->setBackgroundImage(Picture::named("left_page_button_bg_sel.png"), kit::Button::State::Highlighted);
    screens::buildImage2(*button, Picture::named(items[i].second), {(wide - icon) / 2, 13, icon, icon});
    auto title = button->add<kit::Label>(QRectF(5, 46, wide - 10, 18), kit::localized(items[i].first),
                                         kit::font(14), Qt::white);
    title->setAlignment(Qt::AlignHCenter);
    title->setTextShadow(kit::rgb(0, 0.4), {0, 1});
    badges_[size_t(i)] = button->add<ZRMsgNumView>(QPointF(72, 8));
  }
}

void LeftMenu::setCount(Item item, const QString& count) { badges_[size_t(item)]->LoadView(count); }
