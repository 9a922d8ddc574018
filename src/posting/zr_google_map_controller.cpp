#include "posting/zr_google_map_controller.h"

#include <cmath>

#include "core/session_info.h"
#include "kit/animation.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "profile/open.h"
#include "protocol/people.h"
#include "screens/g_image_view.h"
#include "screens/open.h"

using kit::localized;
using kit::Picture;

static constexpr double wholeRegion = 5, closeRegion = 0.005;  // degrees
static constexpr QSizeF pinSize(30, 36);

void ZRGoogleMapController::viewDidLoad() {
  SetVersion7BgColor();
  placeMapView_ = view()->add<MapView>(belowBar());
  const QGeoCoordinate start = given.isValid() ? given : session().getGPSLocation();
  placeMapView_->setRegion(start.isValid() ? start : QGeoCoordinate(0, 0), wholeRegion);
  placeMapView_->on_region = [this] { regionDidChange(); };
  initBasicTitle(localized("TKN_MAP"));
  initLeftButton();
  initRightButton(QString(), Picture::named("button-map.png"));
  load();
}

void ZRGoogleMapController::onClickMe() {
  refreshTimer_.cancel();
  removePoi();
  if (me_) std::exchange(me_, nullptr)->removeFromSuperview();
  isInitMapView_ = true;
  freshMode = Own;
  const QGeoCoordinate here = session().getGPSLocation();
  if (!here.isValid()) screens::showToast(localized("TKN_MAP_NOLOCATION"));
  if (here.isValid()) placeMapView_->setRegion(here, closeRegion, 0.5);
  load();
}

// Loading

void ZRGoogleMapController::load() { getContent({{"turn", ++turn_}}); }

/// Where the device can't tell its place, the server's guess will do.
ZRController::Job ZRGoogleMapController::getDataFromWeb(const QJsonObject&) {
  const QGeoCoordinate around = freshMode == Own     ? session().getGPSLocation()
                                : freshMode == Moved ? placeMapView_->center()
                                                     : given;
  if (!around.isValid()) return {};
  const bool isFix = freshMode == Own && session().gpsStatus() == 2;
  return [around, from = QString(isFix ? "false" : "true")] {
    return ZRJsonCenter::vl_mapNearByListWithLat(around.latitude(), around.longitude(), "15", "0", from);
  };
}

bool ZRGoogleMapController::dataLoadFinished(const Reply& reply, const QJsonObject& request) {
  if (request["turn"].toInt() != turn_) return false;
  if (!reply.ok()) {
    isInitMapView_ = false;
    if (freshMode != Own || session().getGPSLocation().isValid()) screens::tellFailure(reply);
    return false;
  }
  configPoiAnnotations(reply.data());
  if (freshMode == Moved) return false;
  const QGeoCoordinate here = freshMode == Own ? QGeoCoordinate(reply::number(reply.data(), "selflat"),
                                                                reply::number(reply.data(), "selflon"))
                                               : given;
  kit::after(0.2, kit::guard(this, [this, here] { placeMapView_->setRegion(here, spanAround(here), 1); }));
  kit::after(1.6, kit::guard(this, [this, here, turn = turn_] {
               if (turn == turn_) addMeAnnotationView(here);
             }));
  return false;
}

/// Close by, but so that half of what was found is in sight.
double ZRGoogleMapController::spanAround(const QGeoCoordinate& here) const {
  constexpr double margin = 1.2;
  if (places_.empty()) return closeRegion;
  const double shape = placeMapView_->width() / placeMapView_->height();
  std::vector<double> spans;
  for (const QGeoCoordinate& place : places_) {
    const double east =
        std::remainder(place.longitude() - here.longitude(), 360) * MapView::shortening(here.latitude());
    const double north = place.latitude() - here.latitude();
    spans.push_back(2 * margin * std::max(std::abs(east), std::abs(north) * shape));
  }
  const auto half = spans.begin() + long(spans.size() / 2);
  std::ranges::nth_element(spans, half);
  return std::clamp(*half, closeRegion, wholeRegion);
}

/// Small moves don't count, and many quick ones count as one.
void ZRGoogleMapController::regionDidChange() {
  constexpr double far = 0.0008, patience = 2;
  const QGeoCoordinate before = std::exchange(lastCenter_, placeMapView_->center());
  if (isInitMapView_ || !before.isValid()) return;
  refreshTimer_.cancel();
  if (std::abs(before.latitude() - lastCenter_.latitude()) < far &&
      std::abs(before.longitude() - lastCenter_.longitude()) < far)
    return;
  refreshTimer_ = kit::after(patience, kit::guard(this, [this] {
                               freshMode = Moved;
                               load();
                             }));
}

// Pins

void ZRGoogleMapController::configPoiAnnotations(const QJsonValue& data) {
  removePoi();
  for (const auto& [key, kind] :
       {std::pair("people", ZRCheckinAnnotation::Person), {"place", ZRCheckinAnnotation::Place}})
    for (const QJsonValue each : reply::list(data, key)) addPin({each.toObject(), kind});
}

void ZRGoogleMapController::removePoi() {
  closeCallout();
  for (const auto& pin : std::exchange(pins_, {})) pin->removeFromSuperview();
  places_.clear();
}

/// Whoever tells nobody where they are, or where a photograph was taken, has zeros there.
void ZRGoogleMapController::addPin(const ZRCheckinAnnotation& about) {
  if (about.coordinate == QGeoCoordinate(0, 0)) return;
  auto pin = kit::make<kit::Button>(QRectF({}, pinSize), [this, about] { openCallout(about); });
  const bool isPerson = about.locaType == ZRCheckinAnnotation::Person;
  pin->setBackgroundImage(Picture::named(isPerson ? "nail_person.png" : "nail_blue.png"));
  placeMapView_->put(pin, about.coordinate);
  pins_.push_back(pin);
  places_.push_back(about.coordinate);
}

void ZRGoogleMapController::closeCallout() {
  if (callout_) std::exchange(callout_, nullptr)->removeFromSuperview();
}

void ZRGoogleMapController::openCallout(const ZRCheckinAnnotation& about) {
  closeCallout();
  const bool isPerson = about.locaType == ZRCheckinAnnotation::Person;
  auto card = kit::make<kit::Button>(QRectF(0, 0, 220, 44), [about, isPerson] {
    if (isPerson && !about.userID.isEmpty()) profile::openHomePage(about.userID);
    if (!isPerson && !about.picID.isEmpty()) photo::openPost(about.picID);
  });
  card->setBackground(kit::look::card);
  card->setCornerRadius(8);
  card->setShadow(kit::rgb(0, 0.25), 6, {0, 2});
  card->add<GImageView>(QRectF(7, 7, 30, 30))->loadImage(about.imageURL, Picture::named("default_fill.png"));
  card->add<kit::Label>(QRectF(45, 5, 150, 18), about.title, kit::font(14));
  card->add<kit::Label>(QRectF(45, 23, 150, 15), about.subtitle, kit::font(12), kit::look::secondText);
  card->add<kit::ImageView>(QRectF(202, 14.5, 8.5, 15), Picture::named("upload_fail_right_ios7.png"));
  for (const auto& part : card->subviews()) part->setTouchable(false);
  placeMapView_->put(card, about.coordinate, pinSize.height() + 4);
  callout_ = card;
}

/// It drops from above.
void ZRGoogleMapController::addMeAnnotationView(const QGeoCoordinate& place) {
  const char* picture = freshMode == GivenPerson    ? "peopleme.png"
                        : freshMode == GivenPicture ? "placeme.png"
                                                    : "nail_red.png";
  if (me_) me_->removeFromSuperview();
  me_ = kit::make<kit::ImageView>(QRectF({}, pinSize), Picture::named(picture));
  me_->setTouchable(false);
  placeMapView_->put(me_, place);
  const QRectF rests = me_->frame();
  me_->setFrame(rests.translated(0, -230));
  kit::animate(1, [&] { me_->setFrame(rests); });
  isInitMapView_ = false;
}
