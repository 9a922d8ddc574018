#include "screens/view_extras.h"

#include "kit/text_layout.h"
#include "kit/text_table.h"

namespace screens {
namespace {

/// Draws a picture stretched to `size`, in the middle of a clear canvas.
kit::Picture scaled(const kit::Picture& picture, QSizeF size, QSizeF canvas) {
  if (picture.isNull() || canvas.isEmpty()) return {};
  QImage image(canvas.toSize(), QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  QPainter painter(&image);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  const QSizeF over = (canvas - size) / 2;
  painter.drawImage(QRectF({over.width(), over.height()}, size), picture.image);
  return image;
}

}  // namespace

std::shared_ptr<kit::Label> buildLabel(kit::View& view, const QString& text, QPointF at, const QFont& font,
                                       QColor color) {
  return view.add<kit::Label>(QRectF(at, kit::textSize(text, font, {900000, 80})), text, font, color);
}

std::shared_ptr<kit::Label> buildLabel(kit::View& view, const QString& text, QRectF frame, const QFont& font,
                                       QColor color) {
  auto label = view.add<kit::Label>(frame, text, font, color);
  label->setLines(0);
  return label;
}

std::shared_ptr<kit::ImageView> buildImage2(kit::View& view, const kit::Picture& picture, QRectF frame) {
  return view.add<kit::ImageView>(frame, picture);
}

std::shared_ptr<kit::Button> buildMainButton(kit::View& view, QRectF frame, const char* title,
                                             std::function<void()> tapped) {
  auto button = view.add<kit::Button>(frame, std::move(tapped));
  button->setBackgroundImage(kit::Picture::named("regist_doneBtn.png"));
  button->setBackgroundImage(kit::Picture::named("regist_doneBtn_sel.png"), kit::Button::State::Highlighted);
  button->setTitle(kit::localized(title));
  button->setTitleColor(Qt::white);
  button->setFont(kit::font(16));
  button->takesReturn = true;
  return button;
}

std::shared_ptr<kit::Button> buildBlankBtn(kit::View& view, QRectF frame, std::function<void()> tapped) {
  view.setTouchable(true);
  return view.add<kit::Button>(frame, std::move(tapped));
}

std::shared_ptr<kit::Button> buildBlankBtn(kit::View& view, std::function<void()> tapped) {
  return buildBlankBtn(view, view.bounds(), std::move(tapped));
}

std::shared_ptr<kit::Button> buildBlankBtnScale(kit::View& view, std::function<void()> tapped) {
  return buildBlankBtn(view, {0, 0, 320, 960}, std::move(tapped));
}

void buildMarks(kit::View& view, QRectF place, const QString& isVip, const QString& isStar,
                const QString& isOrganization) {
  for (const auto& [flag, picture] : {std::pair(isVip, "super_star_small.png"),
                                      {isStar, "vips.png"},
                                      {isOrganization, "organization_small.png"}})
    if (flag == "true") buildImage2(view, kit::Picture::named(picture), place);
}

void setHeight(kit::View& view, double height) { view.setFrame({view.x(), view.y(), view.width(), height}); }

bool needsToScale(const kit::Picture& picture, QSizeF size) {
  return picture.size().width() > size.width() || picture.size().height() > size.height();
}

kit::Picture scaleAndCropToSize(const kit::Picture& picture, QSizeF size) {
  return scaled(picture, picture.size().scaled(size, Qt::KeepAspectRatioByExpanding), size);
}

kit::Picture scaleToSize(const kit::Picture& picture, QSizeF size) {
  const QSizeF fitted = picture.size().scaled(size, Qt::KeepAspectRatio);
  return scaled(picture, fitted, fitted);
}

kit::Picture imageByScalingProportionallyToSize(const kit::Picture& picture, QSizeF size) {
  return scaled(picture, picture.size().scaled(size, Qt::KeepAspectRatio), size);
}

}  // namespace screens
