#include "shell/older/zr_custom_tabbar.h"

#include "kit/gesture.h"
#include "kit/text_table.h"

using kit::Picture;

ZRCustomTabbar::ZRCustomTabbar(QPointF at) : View({at, QSizeF(kit::screenWidth, 50)}) {
  static constexpr struct {
    const char *picture, *selected, *title;
  } items[itemCount] = {{"home_event.png", "home_event_sel.png", "TKN_EVENTS"},
                        {"home_focus.png", "home_focus_sel.png", "TKN_FOCUS"},
                        {"camerabg.png", "camerabg_sel.png", nullptr},
                        {"home_message.png", "home_message_sel.png", "TKN_NEWS"},
                        {"home_me.png", "home_me_sel.png", "TKN_MYSELF"}};
  constexpr double wide = 64;
  setBackground(kit::look::card);
  for (int i = 0; i < itemCount; ++i) {
    Tab& tab = tabs_[size_t(i)];
    tab.button = add<kit::Button>(QRectF(wide * i, 0, wide, 50), [this, i] { customTabbarItemClicked(i); });
    tab.button->setBackgroundImage(Picture::named(items[i].picture));
    tab.button->setBackgroundImage(Picture::named(items[i].selected),
                                   i == Camera ? kit::Button::State::Highlighted : kit::Button::State::Selected);
    tab.title = tab.button->add<kit::Label>(QRectF(2, 33, 60, 16),
                                            items[i].title ? kit::localized(items[i].title) : "", kit::font(11));
    tab.title->setAlignment(Qt::AlignHCenter);
    tab.badge = tab.button->add<kit::Label>(QRectF(), "", kit::font(12, true), Qt::white);
    tab.badge->setAlignment(Qt::AlignHCenter);
    tab.badge->setBackground(Picture::named("tabbar_tip.png"));
    tab.badge->setHidden(true);
  }
  tabs_[Camera].button->addGesture(std::make_shared<kit::LongPressGesture>(
      [this](kit::Gesture::State state) {
        if (state == kit::Gesture::State::Began) cameraFromFile();
      },
      0.6));
  setSelectedIndex(Feed);
}

void ZRCustomTabbar::setSelectedIndex(int item) {
  selectedIndex_ = item;
  for (int i = 0; i < itemCount; ++i) {
    tabs_[size_t(i)].button->setSelected(i == item);
    tabs_[size_t(i)].title->setColor(i == item ? kit::look::accent : kit::look::hint);
  }
}

void ZRCustomTabbar::addCustomBadge(int item, const QString& text) {
  kit::Label& badge = *tabs_[size_t(item)].badge;
  badge.setHidden(text.isEmpty());
  badge.setText(text.toInt() > 99 ? "N" : text);
  const double wide = std::max(22.0, badge.sizeThatFits({60, 22}).width() + 10);
  badge.setFrame({59 - wide, 4, wide, 22});
}
