#include "square/older/zr_square_view.h"

#include <QRandomGenerator>

#include "core/image_net_manager.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"

namespace {

using From = ZRAnimationImageView::From;

constexpr double farthest = 460;  // below the top of what can be seen

struct Tile {
  QRectF place;
  int group;            // -1: a picture of our own
  const char* picture;  // that one, or what shows until the photograph is there
  const char* title;    // null: the group's
  From from = From::Left;
};

const Tile tiles[] = {
    {{5, 5, 205, 100}, 8, "square_new_deafult2.png", "TKN_FOCUS_NEW_PHOTO"},
    {{5, 110, 100, 100}, 0, "square_new_deafult1.png", nullptr},
    {{110, 110, 205, 205}, 9, "square_new_deafult3.png", "TKN_SQUARE_TUIJIE", From::Right},
    {{5, 320, 100, 100}, 6, "square_new_deafult1.png", nullptr},
    {{5, 425, 205, 205}, 7, "square_new_deafult3.png", "TKN_SQUARE_RENQI"},
    {{215, 530, 100, 100}, 1, "square_new_deafult1.png", nullptr, From::Right},
    {{5, 635, 205, 100}, 2, "square_new_deafult2.png", nullptr},
    {{215, 635, 100, 100}, 3, "square_new_deafult1.png", nullptr, From::Right},
    {{215, 5, 100, 100}, -1, "square_star.png", "TKN_SQUARE_STAR"},
    {{5, 215, 100, 100}, -1, "square_near_people.png", "TKN_FOCUS_NEAR_USER"},
    {{110, 320, 205, 100}, -1, "squareNearPic.png", "TKN_FOCUS_NEAR_PHOTO"},
    {{215, 425, 100, 100}, -1, "square_hot_phoner.png", "TKN_SQUARE_HOTUSER"},
};

}  // namespace

ZRSquareView::ZRSquareView(QRectF frame) : View(frame), turning_(5, [this] { asynchronismImageAnimation(); }) {}

void ZRSquareView::setupViewWithImageURL(const QStringList& urls, const QStringList& titles) {
  if (urls.isEmpty()) return;
  removeAllSubviews();
  groups_.clear();
  imageURLData_ = urls;
  for (int at = 0; at < int(std::size(tiles)); ++at) {
    const Tile& tile = tiles[at];
    auto view = add<ZRAnimationImageView>(tile.place);
    view->setImage(kit::Picture::named(tile.picture));
    if (tile.group >= 0) {
      const int first = tile.group * perGroup;
      QStringList own = urls.mid(first, perGroup);
      own.removeAll(QString(""));
      if (!own.isEmpty()) view->loadImage(own.first(), view->image());
      groups_.push_back({.view = view, .first = first});
    }
    addCaption(tile.title ? kit::localized(tile.title) : titles.value(tile.group), tile.place, tile.group >= 0);
    screens::buildBlankBtn(*this, tile.place, [this, at] {
      if (itemCicked) itemCicked(at + 1);
    });
  }
}

void ZRSquareView::addCaption(const QString& text, QRectF tile, bool inCorner) {
  if (text.isEmpty()) return;
  const QFont font = kit::font(inCorner ? 17 : 14);
  const double room = tile.width() - 6;
  const QSizeF size = kit::textSize(text, font, {room, 24}, kit::LineBreak::Tail) + QSizeF(6, 0);
  const QRectF corner(tile.bottomRight() - QPointF(size.width(), size.height()), size),
      foot(tile.x(), tile.bottom() - 23, tile.width(), 23);
  auto caption = screens::buildLabel(*this, text, inCorner ? corner : foot, font, Qt::white);
  caption->setAlignment(Qt::AlignHCenter);
  if (inCorner) caption->setBackground(kit::rgb(0x000000, 0.6));
}

/// One photograph at the top, one in the middle and one at the bottom, as far as they can be seen.
void ZRSquareView::asynchronismImageAnimation() {
  if (groups_.empty()) return;
  const auto any = [](int count) { return QRandomGenerator::global()->bounded(count); };
  for (const int at : {any(3), 3 + any(3), 6 + any(2)}) {
    const double y = tiles[at].place.y() - offY;
    if (y >= 0 && y <= farthest) turn(at);
  }
}

void ZRSquareView::turn(int tile) {
  Group& group = groups_[size_t(tile)];
  for (int at = 0; at < perGroup; ++at)
    if (const QString url = imageURLData_.value(group.first + at);
        group.pictures[size_t(at)].isNull() && !url.isEmpty())
      group.wanted[size_t(at)] = ImageNetManager::want(
          {.url = url, .kind = ImageDownloadItem::Small, .shown = group.view->size()},
          [this, tile, at](const kit::Picture& picture) { groups_[size_t(tile)].pictures[size_t(at)] = picture; });
  if (group.pictures[1].isNull() || group.pictures[2].isNull()) return;  // there for the next time
  group.shown = (group.shown + 1) % perGroup;
  if (const kit::Picture& next = group.pictures[size_t(group.shown)]; !next.isNull())
    group.view->slideIn(next, tiles[tile].from);
}
