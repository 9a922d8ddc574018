#include "square/zr_square_single_view.h"

#include "core/reply.h"
#include "kit/gesture.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"
#include "square/open.h"

using kit::Picture;

constexpr double titleHeight = 32;

ZRSquareSingleView::ZRSquareSingleView(QRectF frame, int place, const QJsonObject& tile, bool tagHidden)
    : View(frame), place_(place), allDataDic_(tile) {
  tile.isEmpty() ? buildAdd() : buildTile(tagHidden);
}

void ZRSquareSingleView::buildTile(bool tagHidden) {
  auto face = screens::buildBlankBtn(*this, [this] { clikeNavgation(); });
  showPicture(*face);
  auto strip = face->add<kit::View>(QRectF(0, height() - titleHeight, width(), titleHeight));
  strip->setBackground(kit::rgb(0x000000, 0.6));
  auto title = strip->add<kit::Label>(strip->bounds(), "  " + reply::text(allDataDic_, "title", ""), kit::font(12),
                                      Qt::white);
  title->setTextShadow(kit::rgb(0x000000, 0.6), {0, 1});

  addGesture(std::make_shared<kit::LongPressGesture>(
      [this](kit::Gesture::State state) {
        if (state == kit::Gesture::State::Began) tell([](auto& grid) { grid.longClike(); });
      },
      0.4));
  badge_ = add<kit::Button>(QRectF(-5, -5, 22, 22));
  badge_->setBackgroundImage(Picture::named("7square_x_new.png"));
  badgeTarget_ = screens::buildBlankBtn(*this, {-5, -5, 36, 36},
                                        [this] { tell([this](auto& grid) { grid.deleteImageView(place_); }); });
  hideBadge(tagHidden);
}

/// The first photograph of its wall, or what is drawn for its kind.
void ZRSquareSingleView::showPicture(kit::View& face) {
  auto picture = face.add<GImageView>(bounds());
  picture->setFit(kit::ImageView::Fit::Fill);
  const QJsonArray photographs = reply::list(allDataDic_, "placelist");
  if (!photographs.isEmpty())
    return picture->loadImage(reply::text(photographs.first(), "thumbnail_url"),
                              Picture::named("square_new_deafult4.png"));
  static const QStringList drawn{"star", "nearbyuser", "nearbyplace", "hotuser", "tag"};
  const QString type = reply::text(allDataDic_, "type");
  if (drawn.contains(type)) picture->setImage(Picture::named(type + "4"));
}

void ZRSquareSingleView::buildAdd() {
  auto face = screens::buildBlankBtn(*this, [this] { tell([this](auto& grid) { grid.addImageView(place_); }); });
  face->setBackgroundImage(Picture::named("7square_back_add_enw_ios7.png"));
  face->add<kit::ImageView>(QRectF(15, 43.5, 16, 16), Picture::named("7square_add_new.png"));
  face->add<kit::Label>(QRectF(36, 41.5, 105, 20), kit::localized("TKN_ADD_TAG_SQUARE"), kit::font(14),
                        kit::rgb(0x757D7F));
}

void ZRSquareSingleView::hideBadge(bool hidden) {
  if (!badge_) return;
  const bool stays = reply::integer(allDataDic_, "activity") == 1;
  badge_->setHidden(hidden || stays);
  badgeTarget_->setHidden(hidden || stays);
}

void ZRSquareSingleView::setBusy(bool busy) {
  if (busy_) std::exchange(busy_, nullptr)->removeFromSuperview();
  if (!busy) return;
  busy_ = add<kit::Control>(bounds());
  busy_->setAlpha(0.7);
  busy_->add<kit::Spinner>(bounds().center(), 40, Qt::white)->start();
}

void ZRSquareSingleView::clikeNavgation() {
  if (!badge_->isHidden()) return tell([](auto& grid) { grid.hiddenBtn(); });
  const auto text = [this](const char* key) { return reply::text(allDataDic_, key); };
  const QString category = text("category"), type = text("type"), value = text("value");
  const bool isNearby = reply::number(allDataDic_, "category_ext") != 0;
  if (category == "place")
    isNearby ? square::openNearPictures(type, value) : square::openWall(type, value, text("title"));
  if (category == "user") isNearby ? square::openNearPeople(type, value) : square::openPeople(type);
}

void ZRSquareSingleView::tell(const std::function<void(longHangleClikeDeleget&)>& what) const {
  if (const auto grid = delegate.lock()) what(*grid);
}
