#include "effects/edits.h"

#include <QPainter>
#include <algorithm>

#include "effects/image_filter_manage.h"
#include "kit/geometry.h"
#include "resources/resources.h"

namespace effects {

void drawFrame(QImage& picture, const QString& name) {
  QImage frame = resources::drawPicture(name, std::max(1.0, picture.width() / kit::screenWidth)).image;
  frame.setDevicePixelRatio(1);
  QPainter painter(&picture);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  painter.drawImage(picture.rect(), frame);
}

Recipe recipeOf(const Edits& edits) {
  Recipe recipe = ImageFilterManage::sharedImageFilterManage().filter(edits.effect).recipe;
  if (!edits.isFramed) recipe.frame = {};
  return recipe;
}

QImage develop(const QImage& original, const Edits& edits, int side, bool withOrnaments) {
  QImage picture = cutOut(original, edits.cut, side);
  if (picture.width() < side)
    picture = picture.scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  if (edits.blur.kind != Recipe::Blur::None) picture = apply({.blur = edits.blur}, picture);
  if (edits.effect != unchanged) picture = apply(recipeOf(edits), picture);
  if (edits.tone != Tone()) picture = apply(recipe(edits.tone), picture);
  if (!edits.frame.isNull()) drawFrame(picture, edits.frame);
  if (withOrnaments && !edits.ornaments.empty())
    QPainter(&picture).drawImage(0, 0, drawOrnaments(edits.ornaments, picture.size()));
  return picture;
}

}  // namespace effects
