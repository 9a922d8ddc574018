#include "feed/topics_page.h"

#include "feed/post_actions.h"
#include "protocol/posts.h"
#include "protocol/square.h"
#include "screens/banner_carousel.h"
#include "screens/busy.h"
#include "screens/view_extras.h"
#include "shell/open.h"

namespace feed {

constexpr double bannerHeight = 136, topicHeight = 44;

void TopicsPage::viewDidLoad() {
  PostsPage::viewDidLoad();
  loadBanners();
  showHead();
}

void TopicsPage::refreshPage() {
  PostsPage::refreshPage();
  if (isViewLoaded()) loadBanners();
}

PostsPage::Job TopicsPage::ask(const Cursor& from, const QString&) {
  return [sinceId = from.sinceId, topic = topic_.isNull() ? QString("") : topic_] {
    return ZRJsonCenter::vl_v2_event_topicphotos("20", sinceId, topic);
  };
}

void TopicsPage::loadBanners() {
  screens::work(
      *this, [] { return ZRJsonCenter::vl_v2_adv_advlist("3", "1", 3); },
      [this](const Reply& reply) {
        const QJsonArray banners = reply::list(reply.data(), "list");
        if (!reply.ok() || banners == banners_) return;
        banners_ = banners;
        showHead();
      });
}

/// Above the posts, and scrolling with them: the banners, then the topic if one is chosen.
void TopicsPage::showHead() {
  const double banner = banners_.isEmpty() ? 0 : bannerHeight, chosen = topic_.isEmpty() ? 0 : topicHeight;
  auto head = kit::make<kit::View>(QRectF(0, 0, view()->width(), banner + chosen));
  if (banner > 0) {
    auto carousel = head->add<screens::BannerCarousel>(QRectF(0, 0, head->width(), banner));
    carousel->on_tap = [](const BannerItem& item) {
      leadsTo([&] { shell::adsGo2AppOrWeb(item.adv_click_url, item.open_banner_type, true); })();
      shell::clikeAdvNum(item.bannerId);
    };
    carousel->show(banners_);
  }
  if (chosen > 0) {
    head->add<kit::Label>(QRectF(19, banner, 240, chosen), '#' + topic_, kit::font(17, true), kit::look::accent);
    auto close = screens::buildBlankBtn(*head, {268, banner, 44, chosen}, [this] { choose({}); });
    close->setImage(kit::Picture::named("topic_close.png"));
  }
  list_->replaceHeaderWithView(head);
}

void TopicsPage::choose(const QString& topic) {
  topic_ = topic;
  if (!isViewLoaded()) return;
  showHead();
  clear();
}

/// "quarvovellic://wall/place/tag/花开了/Flowers": the type, the topic, and its title.
void TopicsPage::go2TopicWithClickUrl(const QString& link) {
  const QString path = link.section("wall/place/", 1);
  choose(QUrl::fromPercentEncoding(path.section('/', 1, 1).toUtf8()));
}

}  // namespace feed
