#include "feed/no_posts_view.h"

#include "core/app_state.h"
#include "invite/open.h"
#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/text_table.h"

namespace feed {

namespace {

void addWay(kit::View& view, double y, const char* title, std::function<void()> follow) {
  view.add<kit::ImageView>(QRectF(10, y, 300, 48), kit::Picture::named("regist_input_back.png"));
  auto button = view.add<kit::Button>(QRectF(20, y, 280, 48), std::move(follow));
  button->setTitle(kit::localized(title));
  button->setTitleColor(kit::look::secondText);
  button->setFont(kit::font(16));
  button->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  view.add<kit::ImageView>(QRectF(290, y + 16, 10, 16), kit::Picture::named("event_arrow.png"));
}

}  // namespace

std::shared_ptr<kit::View> noPostsView(std::weak_ptr<ZREventCellDelegate> screen) {
  auto view = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, ZRAppState::getScreenHeight() - 65));

  const bool english = kit::isEnglish();
  const QRectF place = english ? QRectF(10, 25, 300, 60) : QRectF(10, 65, 300, 20);
  auto text =
      view->add<kit::Label>(place, kit::localized("TKN_NOFOLLOWEVENT"), kit::font(14), QColor(112, 116, 121));
  text->setAlignment(Qt::AlignHCenter);
  text->setLines(english ? 3 : 1);

  addWay(*view, 125, "TKN_EVENT_GO2HOTPIC", [screen] {
    if (auto shown = screen.lock()) shown->go2HotPic();
  });
  addWay(*view, 203, "TKN_EVENT_GO2VELLIC_FRIENDS", [] { invite::openAddFriends(); });
  return view;
}

}  // namespace feed
