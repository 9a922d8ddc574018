#include "photo/zr_event2_controller.h"

#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "feed/open.h"
#include "kit/animation.h"
#include "kit/controls.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/post_pages.h"
#include "protocol/posts.h"
#include "screens/busy.h"
#include "screens/open.h"

using kit::localized;

/// Some lists tell only the ids of posts, or these with a thumbnail.
static bool isWhole(const QJsonValue& post) { return reply::has(post, "User"); }
static QString idOf(const QJsonValue& post) { return reply::text(post, "id"); }

void ZREvent2Controller::viewDidLoad() {
  SetVersion7BgColor();
  const bool isVisitor = !preferences().getAutoLogin();
  int page = getArrayIndex(placeId);
  if (page < 0) {  // the server knows whether it is still there
    placeData.prepend(QJsonObject{{"id", placeId}});
    page = 0;
  }
  if (isVisitor) placeData = {placeData[std::exchange(page, 0)]};

  pages_ = view()->add<photo::PostPages>(belowBar());
  if (placeData.size() > 1) {
    index_ = view()->add<kit::Label>(QRectF(0, view()->height() - 20, view()->width(), 20), QString(),
                                     kit::font(15), kit::look::card);
    index_->setAlignment(Qt::AlignCenter);
    index_->setBackground(kit::rgb(0, 0.6));
    index_->setTouchable(false);
  }
  addBar();
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  pages_->make_page = [this](int at) { return makePage(at); };
  pages_->on_turn = [this](int at) { turned(at); };
  pages_->show(int(placeData.size()), page);
}

void ZREvent2Controller::addBar() {
  initBasicTitle(localized("TKN_PHOTO_DETAIL"));
  initLeftButton();
  initRightFresh();
  showLoading();
}

void ZREvent2Controller::addBelow(const std::shared_ptr<kit::View>& bar) {
  const double top = view()->height() - bar->height();
  bar->setFrame({0, top, view()->width(), bar->height()});
  pages_->setFrame({pages_->frame().topLeft(), QPointF(view()->width(), top)});
  view()->addSubview(bar);
}

void ZREvent2Controller::viewWillDisappear(bool animated) {
  screens::silence();
  ZRController::viewWillDisappear(animated);
}

int ZREvent2Controller::getArrayIndex(const QString& id) const {
  const auto found = std::ranges::find(placeData, id, idOf);
  return found == placeData.end() ? -1 : int(found - placeData.begin());
}

// Pages

std::shared_ptr<kit::View> ZREvent2Controller::makePage(int page) {
  const QString id = idOf(placeData[page]);
  if (!isWhole(placeData[page])) return makeMissingPage(id);
  PostPointer post = shown_.value(id).lock();
  if (!post) {
    post = std::make_shared<PlaceDataObject>(placeData[page].toObject());
    post->cell_parent = kit::self(this);
    shown_[id] = post;
  }
  const auto made = feed::makePostPage(post);
  if (const auto near = near_.find(id); near != near_.end()) feed::addNearby(*made, near->pictures, near->people);
  return made;
}

std::shared_ptr<kit::View> ZREvent2Controller::makeMissingPage(const QString& id) {
  auto made = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 320));
  const auto why = missing_.find(id);
  if (why == missing_.end()) {
    made->setBackground(kit::look::hairline);
    load(id);
  } else if (*why == Missing::Gone) {
    made->add<kit::Label>(QRectF(20, 50, 280, 25), localized("TKN_PHOTO_HAS_DEL_OR_REPORT"), kit::font(15),
                          kit::look::secondText)
        ->setAlignment(Qt::AlignHCenter);
  } else {
    auto again = made->add<kit::Button>(made->bounds(), [this, id] { load(id); });
    again->setTitle(localized("TKN_NetError_ClickToTryAgain"));
    again->setTitleColor(kit::look::secondText);
    again->setFont(kit::font(14));
  }
  return made;
}

void ZREvent2Controller::turned(int page) {
  const QString before = std::exchange(placeId, idOf(placeData[page]));
  if (before != placeId) screens::silence();
  setIndex();
  showLoading();
  for (int ahead = page + 2; ahead < std::min(page + 5, int(placeData.size())); ++ahead)
    ImageNetManager::sharedImageNetManager().checkImageAndDown(PlaceDataObject::pictureUrlOf(placeData[ahead]));
  staying_.cancel();  // whoever only leafs through needs nothing more
  staying_ = kit::after(0.4, kit::guard(this, [this] { loadNearby(); }));
}

void ZREvent2Controller::setIndex() {
  if (!index_) return;
  index_->setText(QString("%1 / %2").arg(getArrayIndex(placeId) + 1).arg(placeData.size()));
  index_->setAlpha(1);
  hiding_.cancel();
  hiding_ = kit::after(2, kit::guard(this, [this] { kit::animate(0.5, [this] { index_->setAlpha(0); }); }));
}

// What the server knows

ZRController::Job ZREvent2Controller::askDetail(const QString& id) const {
  return [id] { return ZRJsonCenter::vl_eventV2DetailWithEventID(id, "10", "0"); };
}

ZREvent2Controller::Detail ZREvent2Controller::readDetail(const QJsonValue& data) const {
  return {reply::object(data, "placedetail"), {}};
}

void ZREvent2Controller::load(const QString& id) {
  if (id.isEmpty() || loading_.contains(id)) return;
  loading_ << id;
  showLoading();
  screens::work(*this, askDetail(id), [this, id](const Reply& reply) { loaded(id, reply); });
}

void ZREvent2Controller::loaded(const QString& id, const Reply& reply) {
  loading_.remove(id);
  showLoading();
  const int page = getArrayIndex(id);
  auto [post, near] = readDetail(reply.data());
  if (reply.ok() && isWhole(post)) {
    post["id"] = id;  // whatever it says
    placeData[page] = post;
    missing_.remove(id);
    shown_.remove(id);
    if (near) near_[id] = *near;
  } else {
    const bool isGone = reply::text(reply.json, "rsp") == "0";
    const bool isThere = isWhole(placeData[page]);
    if (id == placeId && (isThere || isGone)) screens::tellFailure(reply);  // else the page says it
    if (isThere) return;
    missing_[id] = isGone ? Missing::Gone : Missing::Unreachable;
  }
  pages_->remake(page);
  if (id == placeId) loadNearby();
}

/// The post in sight is being asked for: nobody turns the page meanwhile.
void ZREvent2Controller::showLoading() {
  const bool isLoading = loading_.contains(placeId);
  isLoading ? addHUDWithoutBlock() : removeHUD();
  hideFreshButton(isLoading);
  pages_->setScrollable(!isLoading);
}

void ZREvent2Controller::loadNearby() {
  const QString id = placeId;
  const PostPointer post = shown_.value(id).lock();
  if (!post || near_.contains(id) || nearAsked_.contains(id) || post->_location_desc.isEmpty()) return;
  nearAsked_ << id;
  screens::work(
      *this,
      [id, lat = post->_latitude, lon = post->_longitude] {
        return ZRJsonCenter::vl_get_V2Near_Pic_PeoPle_lat(lat, lon, id);
      },
      [this, id](const Reply& reply) {
        if (!reply.ok()) return void(nearAsked_.remove(id));
        const Near near{reply::list(reply::object(reply.data(), "nearbyplace"), "list"),
                        reply::list(reply::object(reply.data(), "nearbyuser"), "list")};
        near_[id] = near;
        const int page = getArrayIndex(id);
        kit::View* shown = pages_->at(page);
        if (!shown) return;
        feed::addNearby(*shown, near.pictures, near.people);
        pages_->fit(page);
      });
}

// What happens to posts

/// A deleted one stays until the user leaves.
void ZREvent2Controller::hear(const PostNews& news) {
  takeNews(placeData, news);
  const PostPointer post = shown_.value(news.id).lock();
  if (post && post->take(news)) pages_->remake(getArrayIndex(news.id));
}

void ZREvent2Controller::updateSinaNum(const QString& count, const QString& id, const QString& thirdType) {
  const PostPointer post = shown_.value(id).lock();
  if (!post || count.toInt() < 0) return;
  (thirdType == "qq" ? post->_qq_comments_count : post->_sina_comments_count) = count;
  pages_->remake(getArrayIndex(id));
}
