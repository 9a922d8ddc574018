#include "square/older/g_cell_square.h"

#include <QRandomGenerator>

#include "core/image_net_manager.h"
#include "core/reply.h"
#include "core/utilities.h"
#include "screens/view_extras.h"

GCellSquare::GCellSquare(QRectF frame, const QJsonObject& section)
    : View(frame),
      squareData_(section),
      defaultImg_(add<ZRAnimationImageView>(bounds())),
      timer_(5, [this] { animation(); }) {
  defaultImg_->setBackground(kit::look::hairline);
  const QString title = reply::text(section, "title", "");
  if (!title.isEmpty()) {
    const double wide = std::min(ZRUtilities::getTxtLength(title, 13, 200) + 4.0, width());
    auto caption = screens::buildLabel(*this, title, QRectF(width() - wide - 2, height() - 22, wide, 20),
                                       kit::font(13), Qt::white);
    caption->setAlignment(Qt::AlignHCenter);
    caption->setBackground(kit::rgb(0x000000, 0.7));
  }
  loadNext();
}

void GCellSquare::loadNext() {
  const QJsonArray posts = reply::list(squareData_, "place");
  QString url;
  while (url.isEmpty() && ++index_ < posts.size()) url = reply::text(posts[index_], "thumbnail_url");
  if (url.isEmpty()) return;
  const auto failed = [this] { loadNext(); };
  wanted_ =
      ImageNetManager::want({.url = url, .kind = ImageDownloadItem::Small, .shown = size(), .failed = failed},
                            [this](const kit::Picture& picture) { defaultImg_->setImage(picture); });
}

void GCellSquare::animation() {
  const auto any = [] { return QRandomGenerator::global()->bounded(4); };
  if (any() == 3 && !defaultImg_->image().isNull())
    defaultImg_->slideIn(defaultImg_->image(), ZRAnimationImageView::From(any()));
}
