#include "screens/g_image_view.h"

#include "core/app_state.h"
#include "core/image_net_manager.h"

namespace {

/// The picture in the cover's size, and only where the cover has something to show.
kit::Picture cutTo(const kit::Picture& cover, const kit::Picture& picture) {
  const QImage shape = cover.image.convertToFormat(QImage::Format_ARGB32);
  QImage cut(shape.size(), QImage::Format_ARGB32_Premultiplied);
  cut.fill(Qt::black);
  QPainter painter(&cut);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  painter.drawImage(cut.rect(), picture.image);
  painter.end();
  for (int y = 0; y < cut.height(); ++y) {
    const QRgb* from = reinterpret_cast<const QRgb*>(shape.constScanLine(y));
    QRgb* to = reinterpret_cast<QRgb*>(cut.scanLine(y));
    for (int x = 0; x < cut.width(); ++x)
      if (qAlpha(from[x]) == 0) to[x] = 0;
  }
  cut.setDevicePixelRatio(cover.image.devicePixelRatio());
  return cut;
}

}  // namespace

void GImageView::setImage(const kit::Picture& picture) {
  const bool cuts = !coverImage.isNull() && !picture.isNull();
  ImageView::setImage(cuts ? cutTo(coverImage, picture) : picture);
}

void GImageView::loadImage(const QString& url, const kit::Picture& defaultImage) {
  urlnow_ = url;
  wanted_.reset();
  endSpinner();
  if (!defaultImage.isNull()) setImage(defaultImage);
  if (url.isEmpty()) return;
  if (isOrActiveView && !appState().memoryWarm()) {  // else nothing is fetched
    spinner_ = add<kit::Spinner>(bounds().center(), std::min(40.0, width() / 2));
    spinner_->start();
  }
  ImageNetManager::Wanted wanted;
  wanted.url = url;
  wanted.kind = ImageDownloadItem::Small;
  wanted.shown = frame().size();
  wanted.failed = [this] { endSpinner(); };
  wanted_ = ImageNetManager::want(wanted, [this](const kit::Picture& picture) {
    endSpinner();
    setImage(picture);
    if (imageDownFinsished) imageDownFinsished();
  });
}

void GImageView::endSpinner() {
  if (auto spinner = std::exchange(spinner_, nullptr)) spinner->removeFromSuperview();
}
