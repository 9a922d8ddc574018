#include "posting/place_row.h"

#include "core/account.h"
#include "core/location_finder.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/zr_location_choose_controller.h"
#include "protocol/places.h"
#include "screens/open.h"
#include "screens/questions.h"

using kit::localized;
using kit::Picture;

static constexpr char memory[] = "locationMemory";

/// Removed once, it isn't wanted until one is picked again.
static bool isWanted() { return preferences().getStringWithKey(memory) != "NO"; }

PlaceRow::PlaceRow(QPointF at, const QString& exifLat, const QString& exifLon)
    : View(QRectF(at, QSizeF(190, 32))), exifLat_(exifLat), exifLon_(exifLon) {
  button_ = add<kit::Button>(bounds(), [this] { showLocation(); });
  locbtn_ = button_->add<kit::ImageView>(QRectF(4, 6, 20, 20));
  locbg_ = button_->add<kit::ImageView>(QRectF(28, 8, 0, 16), Picture::named("share_bg.png"));
  loclab_ = button_->add<kit::Label>(QRectF(34, 6, 0, 20), "", kit::font(12, true), kit::look::accent);
  for (const auto& shown : button_->subviews()) shown->setTouchable(false);
  if (exifLat_.isNull()) place_.locDes = session().locationDes();
  changeLocation();
}

void PlaceRow::didMoveToWindow() {
  View::didMoveToWindow();
  if (!phoneWindow() || isTouched_ || !isWanted()) return;
  if (exifLat_.isNull())
    lookAround();
  else if (place_.locDes.isNull())
    runGetLocationDes(exifLat_, exifLon_);
}

/// What was known last will do until the server has put this place into words.
void PlaceRow::lookAround() {
  if (moving_) return;
  const auto look = [this] {
    if (session().getGPSLocation().isValid()) runGetLocationDes(session().getLat(), session().getLon());
  };
  moving_ = ZRLocationFinder::sharedZRLocationFinder().watch(look);
  look();
}

bool PlaceRow::isShown() const { return !place_.locDes.isEmpty() && isWanted(); }

PostPlace PlaceRow::place() const { return isShown() ? place_ : PostPlace(); }

void PlaceRow::runGetLocationDes(const QString& lat, const QString& lon) {
  account::work([=] { return ZRJsonCenter::vl_location_locdesc(lat, lon, {}); },
                kit::guard(this, [this](const Reply& reply) {
                  if (reply.ok() && exifLat_.isNull())
                    session().locationDes = reply::text(reply.data(), "locdesc");
                  if (isTouched_) return;
                  place_.locDes = reply.ok() ? reply::text(reply.data(), "locdesc") : session().locationDes();
                  changeLocation();
                }));
}

void PlaceRow::changeLocation() {
  const bool shown = isShown();
  const double width = shown ? ZRUtilities::getTxtLength(place_.locDes, loclab_->labelFont(), 150) : 0;
  loclab_->setText(shown ? place_.locDes : "");
  loclab_->setFrame({loclab_->x(), loclab_->y(), width, loclab_->height()});
  locbg_->setFrame({locbg_->x(), locbg_->y(), width + 12, locbg_->height()});
  locbg_->setHidden(!shown);
  locbtn_->setImage(Picture::named(shown ? "share_location_highlighted_ios7.png" : "share_location_ios7.png"));
}

// What the user does

void PlaceRow::showLocation() { isShown() ? openSheet() : openChooser(); }

void PlaceRow::openSheet() {
  screens::choose({}, {{localized("TKN_DELETE_LOCATION"), kit::guard(this, [this] { removePlace(); }), true},
                       {localized("TKN_CHANGE_LOCATION"), kit::guard(this, [this] { openChooser(); })}});
}

void PlaceRow::choose(const PostPlace& place) {
  isTouched_ = true;
  place_ = place;
  changeLocation();
}

void PlaceRow::removePlace() {
  preferences().setStringWithKey("NO", memory);
  choose({});
  if (on_choose) on_choose();
}

void PlaceRow::openChooser() {
  auto chooser = std::make_shared<ZRLocationChooseController>(
      exifLat_, exifLon_, kit::guard(this, [this](const QVariantMap& place) { setNewlocation(place); }));
  screens::push(chooser);
}

void PlaceRow::setNewlocation(const QVariantMap& place) {
  const auto first = [&](std::initializer_list<const char*> keys) {
    for (const char* key : keys)
      if (place.contains(key)) return place[key].toString();
    return QString();
  };
  choose({first({"name", "address"}), first({"lat", "latitude"}), first({"lon", "longitude"}), first({"poiid"})});
  if (on_choose) on_choose();
}
