#include "feed/open.h"

#include "core/account.h"
#include "feed/event_cell_v2.h"
#include "feed/followed_page.h"
#include "feed/g_play_video_manager.h"
#include "feed/no_posts_view.h"
#include "feed/zr_event_top_view_v2.h"
#include "feed/zr_event_view_controller.h"

namespace feed {

std::shared_ptr<kit::View> makePostView(std::shared_ptr<PlaceDataObject> post) {
  if (post->isNoView) return noPostsView(post->cell_parent);
  auto view = kit::make<EventCellV2>(QRectF(0, 0, kit::screenWidth, post->rowHeight()));
  view->loadView(post);
  return view;
}

std::shared_ptr<kit::View> makePostHeader(std::shared_ptr<PlaceDataObject> post) {
  auto view = kit::make<ZREventTopViewV2>(QRectF(0, 0, kit::screenWidth, ZREventTopViewV2::high), post);
  view->loadView();
  return view;
}

std::shared_ptr<kit::View> makePostPage(std::shared_ptr<PlaceDataObject> post) {
  auto view = kit::make<EventCellV2>(QRectF(0, 0, kit::screenWidth, 80));
  view->isimagedetail = true;
  view->loadView(post);
  return view;
}

void addNearby(kit::View& postPage, const QJsonArray& pictures, const QJsonArray& people) {
  if (auto* page = dynamic_cast<EventCellV2*>(&postPage)) page->loadNearby(pictures, people);
}

void stopVideo() { GPlayVideoManager::sharePlayer().clearPlayUrl(); }

// The home feed

static std::weak_ptr<ZREventViewController> home;

std::shared_ptr<kit::Screen> makeHome() {
  [[maybe_unused]] static const bool listens = [] {
    account::onChange([] {
      if (const auto shown = home.lock()) shown->changeUser();
    });
    return true;
  }();
  auto made = std::make_shared<ZREventViewController>();
  home = made;
  return made;
}

QString eventid() {
  const auto shown = home.lock();
  return shown ? shown->eventid() : QString();
}

void showNewEventIcon() {
  if (const auto shown = home.lock()) shown->showNewEventIcon();
}

void freshNewEvent() {
  if (const auto shown = home.lock()) shown->freshNewEvent();
}

void go2FollowedView() {
  if (const auto shown = home.lock()) shown->go2FollowedView();
}

void go2Uploads() {
  if (const auto shown = home.lock()) shown->go2Uploads();
}

void go2TopicWithClickUrl(const QString& link) {
  if (const auto shown = home.lock()) shown->go2TopicWithClickUrl(link);
}

}  // namespace feed
