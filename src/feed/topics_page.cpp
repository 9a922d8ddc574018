#include "feed/topics_page.h"

#include "feed/post_actions.h"
#include "kit/text_table.h"
#include "protocol/posts.h"
#include "protocol/square.h"
#include "screens/banner_carousel.h"
#include "screens/busy.h"
#include "screens/view_extras.h"
#include "shell/open.h"
#include "square/open.h"

namespace feed {

constexpr double bannerHeight = 136, topicHeight = 44;
constexpr int perRow = 3;

void TopicsPage::viewDidLoad() {
  SetVersion7BgColor();
  constexpr double below = 2;  // the list rests that much lower
  list_ = view()->add<GTableViewV2>(view()->bounds().adjusted(0, -below, 0, 0));
  list_->bolUseCellBuffer = true;
  list_->setEmptyText(kit::localized("TKN_SQUARE_NODATA"), "noImage_square.png");
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  own(*list_);
  start(*list_);
  loadBanners();
  showHead();
}

void TopicsPage::refreshPage() {
  TabPage::refreshPage();
  if (isViewLoaded()) loadBanners();
}

// Photographs

TopicsPage::Job TopicsPage::ask(const Cursor& from, const QString&) {
  return [sinceId = from.sinceId, topic = topic_.isNull() ? QString("") : topic_] {
    return ZRJsonCenter::vl_v2_event_topicphotos("20", sinceId, topic);
  };
}

void TopicsPage::show(const Page& page) {
  if (!page.isFurther) {
    pictures_ = std::make_shared<QJsonArray>();
    list_->resetCell();
  }
  append(page.items);
}

/// Pages don't end with a row: what comes first fills the last one.
void TopicsPage::append(const QJsonArray& pictures) {
  const qsizetype whole = pictures_->size() / perRow;
  for (const QJsonValue& picture : pictures) pictures_->append(picture);
  list_->dataArray.resize(size_t(whole));
  QJsonArray left;
  for (qsizetype at = whole * perRow; at < pictures_->size(); ++at) left.append(pictures_->at(at));
  for (const auto& row : square::makeTopicRows(left, pictures_)) list_->appendCell(row);
  list_->reloadCell();
}

void TopicsPage::hear(const PostNews& news) {
  if (!news.made.isEmpty()) return startAnew(*list_);  // it may have a topic
  if (!news.isDeleted) return void(takeNews(*pictures_, news));
  QJsonArray left;
  for (const QJsonValue& picture : std::as_const(*pictures_))
    if (reply::text(picture, "id") != news.id) left.append(picture);
  if (left.size() == pictures_->size()) return;
  *pictures_ = {};
  append(left);
}

// What stands above them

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
    carousel->on_tap = [this](const BannerItem& item) {
      leadsTo([&] { open(item); })();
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

/// A topic has a page of its own, on which the banner leads to the camera with the topic's tag.
void TopicsPage::open(const BannerItem& banner) const {
  const QStringList link = banner.adv_click_url.section("wall/place/tag/", 1).split('/');
  const QString topic = QUrl::fromPercentEncoding(link[0].toUtf8());
  if (topic.isEmpty()) return shell::adsGo2AppOrWeb(banner.adv_click_url, banner.open_banner_type, true);
  shell::openTopicPage({.superType = "tag",
                        .picSubType = topic,
                        .picSubTag = topic,
                        .imageurl = banner.image,
                        .click_url = "quarvovellic://camera/open",
                        .banner_type = "2"});
}

void TopicsPage::choose(const QString& topic) {
  topic_ = topic;
  if (!isViewLoaded()) return;
  showHead();
  list_->resetCell();
  *pictures_ = {};
  list_->reloadCell();
  startAnew(*list_);
}

/// "quarvovellic://wall/place/tag/花开了/Flowers": the type, the topic, and its title.
void TopicsPage::go2TopicWithClickUrl(const QString& link) {
  const QString path = link.section("wall/place/", 1);
  choose(QUrl::fromPercentEncoding(path.section('/', 1, 1).toUtf8()));
}

}  // namespace feed
