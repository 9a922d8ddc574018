#include <QHash>
#include <QJsonArray>
#include <QJsonObject>
#include <QPainter>
#include <QPainterPath>
#include <QSvgRenderer>
#include <cmath>

#include "kit/look.h"
#include "kit/text_table.h"
#include "resources/embedded.h"
#include "resources/resources.h"

namespace resources {
namespace {

using Catalogue = QHash<QString, QJsonObject>;

const Catalogue& catalogue() {
  static const Catalogue rows = [] {
    Catalogue all;
    for (const QString& file : embedded::list("pictures")) {
      const QJsonObject rows = embedded::rows("pictures/" + file);
      for (auto row = rows.begin(); row != rows.end(); ++row) all[row.key()] = row.value().toObject();
    }
    return all;
  }();
  return rows;
}

QString plainName(const QString& name) {
  return name.endsWith(".png") || name.endsWith(".jpg") ? name.chopped(4) : name;
}

/// A row with what it takes over from the row it is like. Few pictures differ by language or screen: a name
/// with "_en" or "_forp5" that has no row means the one without.
QJsonObject rowNamed(const QString& name, int depth = 0) {
  for (const char* variant : {"_forp5", "_en"})
    if (!catalogue().contains(name) && name.endsWith(variant))
      return rowNamed(name.chopped(qstrlen(variant)), depth);
  QJsonObject row = catalogue().value(name);
  if (!row.contains("like") || depth > 8) return row;
  QJsonObject whole = rowNamed(row["like"].toString(), depth + 1);
  for (auto field = row.begin(); field != row.end(); ++field) whole[field.key()] = field.value();
  return whole;
}

/// "accent", "#40B3D9", or either with an opacity: "text@0.3".
QColor color(const QJsonValue& value) {
  static const QHash<QString, QColor> named = {
      {"page", kit::look::page},     {"card", kit::look::card},   {"hairline", kit::look::hairline},
      {"text", kit::look::text},     {"hint", kit::look::hint},   {"secondText", kit::look::secondText},
      {"accent", kit::look::accent}, {"alarm", kit::look::alarm}, {"clear", Qt::transparent}};
  const QString whole = value.toString();
  const QString name = whole.section('@', 0, 0);
  QColor found = named.contains(name) ? named[name] : QColor(name);
  if (whole.contains('@')) found.setAlphaF(whole.section('@', 1).toFloat());
  return found;
}

/// A number, or a pair of numbers.
QPointF pair(const QJsonValue& value) {
  if (!value.isArray()) return {value.toDouble(), value.toDouble()};
  return {value[0].toDouble(), value[1].toDouble()};
}

QSizeF sizeOf(const QJsonObject& shape, QSizeF otherwise) {
  const QPointF size = pair(shape["size"]);
  return shape.contains("size") ? QSizeF(size.x(), size.y()) : otherwise;
}

void drawIcon(QPainter& painter, const QString& name, QColor tint, QRectF box) {
  QByteArray drawing = embedded::read("icons/" + name + ".svg");
  if (drawing.isEmpty()) return;
  drawing.replace("currentColor", tint.name().toLatin1());
  QSvgRenderer renderer(drawing);
  renderer.setAspectRatioMode(Qt::KeepAspectRatio);
  painter.save();
  painter.setOpacity(painter.opacity() * tint.alphaF());
  renderer.render(&painter, box);
  painter.restore();
}

/// Colour emoji are pictures of one size in their font: drawn there, then scaled down smoothly.
void drawEmoji(QPainter& painter, const QString& emoji, QRectF box) {
  constexpr int side = 136;
  QImage whole(side, side, QImage::Format_ARGB32_Premultiplied);
  whole.fill(Qt::transparent);
  QFont font("Noto Color Emoji");
  font.setPixelSize(109);
  QPainter inside(&whole);
  inside.setFont(font);
  inside.drawText(QRectF(-side, -side, 3 * side, 3 * side), Qt::AlignCenter, emoji);
  inside.end();
  const double ratio = painter.device()->devicePixelRatio();
  whole = whole.scaled((box.size() * ratio).toSize(), Qt::KeepAspectRatio, Qt::SmoothTransformation);
  whole.setDevicePixelRatio(ratio);
  painter.drawImage(box.topLeft(), whole);
}

void drawText(QPainter& painter, const QJsonObject& shape, QColor tint, double points, QRectF box) {
  painter.setFont(kit::font(points, shape["bold"].toBool(true)));
  painter.setPen(tint);
  const auto across = shape["align"].toString() == "left" ? Qt::AlignLeft : Qt::AlignHCenter;
  painter.drawText(box, across | Qt::AlignVCenter | Qt::TextWordWrap, kit::localized(shape["text"].toString()));
}

double radiusOf(const QJsonValue& radius, QRectF box) {
  const double most = std::min(box.width(), box.height()) / 2;
  return radius.isString() ? most : std::min(most, radius.toDouble());
}

/// The outline of a panel: a rectangle with round corners; for a bubble a tail on one side, for the cover of an
/// avatar a hole.
QPainterPath outline(const QJsonObject& shape, QRectF box) {
  constexpr double length = 6;
  QPainterPath path;
  if (shape.contains("cut")) {
    const double radius = radiusOf(shape["cut"], box);
    path.addRect(box);
    path.addRoundedRect(box, radius, radius);
    return path;
  }
  const QString side = shape["tail"].toString();
  QPointF tip, along;
  if (side == "left") tip = {box.left(), 0}, along = {0, length}, box.setLeft(box.left() + length);
  if (side == "right") tip = {box.right(), 0}, along = {0, length}, box.setRight(box.right() - length);
  if (side == "top") tip = {0, box.top()}, along = {length, 0}, box.setTop(box.top() + length);
  if (side == "bottom") tip = {0, box.bottom()}, along = {length, 0}, box.setBottom(box.bottom() - length);

  const double radius = radiusOf(shape["radius"], box);
  path.addRoundedRect(box, radius, radius);
  if (side.isEmpty()) return path;

  const bool upright = along.x() == 0;
  const double at = shape["tailAt"].toDouble(upright ? box.center().y() : box.center().x());
  (upright ? tip.ry() : tip.rx()) = at;
  const QPointF inward = upright ? QPointF(tip.x() == box.left() - length ? length + 1 : -length - 1, 0)
                                 : QPointF(0, tip.y() == box.top() - length ? length + 1 : -length - 1);
  QPainterPath tail;
  tail.addPolygon(QPolygonF({tip, tip + inward + along, tip + inward - along, tip}));
  return path.united(tail);
}

void drawPanel(QPainter& painter, const QJsonObject& shape, QRectF box) {
  const QJsonValue fill = shape["fill"], line = shape["line"];
  if (fill.isUndefined() && line.isUndefined()) return;
  QBrush brush = Qt::NoBrush;
  if (fill.isString()) brush = color(fill);
  if (fill.isArray()) {
    QLinearGradient gradient(box.topLeft(), shape["across"].toBool() ? box.topRight() : box.bottomLeft());
    const int last = fill.toArray().size() - 1;
    for (int i = 0; i <= last; ++i) gradient.setColorAt(double(i) / last, color(fill[i]));
    brush = gradient;
  }
  QPen pen = Qt::NoPen;
  if (line.isString()) {
    const double width = shape["lineWidth"].toDouble(std::max(0.5, 1 / painter.device()->devicePixelRatio()));
    pen = QPen(color(line), width, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin);
    box.adjust(width / 2, width / 2, -width / 2, -width / 2);
  }
  painter.setPen(pen);
  painter.setBrush(brush);
  painter.drawPath(outline(shape, box));
}

void drawShape(QPainter& painter, const QJsonObject& shape, QRectF box) {
  painter.save();
  if (shape.contains("opacity")) painter.setOpacity(shape["opacity"].toDouble());
  if (shape.contains("turn")) {
    painter.translate(box.center());
    painter.rotate(shape["turn"].toDouble());
    painter.translate(-box.center());
  }
  drawPanel(painter, shape, box);

  const QColor tint = shape.contains("tint") ? color(shape["tint"]) : kit::look::secondText;
  const double glyph = shape["glyph"].toDouble(std::min(box.width(), box.height()));
  QRectF middle(0, 0, glyph, glyph);
  middle.moveCenter(box.center());
  if (shape.contains("icon")) drawIcon(painter, shape["icon"].toString(), tint, middle);
  if (shape.contains("emoji")) drawEmoji(painter, shape["emoji"].toString(), middle);
  if (shape.contains("text")) drawText(painter, shape, tint, shape["glyph"].toDouble(12), box);
  painter.restore();
}

}  // namespace

QStringList pictureNames() {
  QStringList names = catalogue().keys();
  names.sort();
  return names;
}

kit::Picture drawPicture(const QString& name, double ratio) {
  const QJsonObject row = rowNamed(plainName(name));
  if (row.isEmpty()) return {};
  const QRectF whole({0, 0}, sizeOf(row, {24, 24}));
  QImage image(std::ceil(whole.width() * ratio), std::ceil(whole.height() * ratio),
               QImage::Format_ARGB32_Premultiplied);
  image.setDevicePixelRatio(ratio);
  image.fill(Qt::transparent);

  QPainter painter(&image);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  drawShape(painter, row, whole);
  for (const QJsonValue& value : row["layers"].toArray()) {
    const QJsonObject layer = value.toObject();
    QRectF box({0, 0}, sizeOf(layer, whole.size()));
    if (layer.contains("at"))
      box.moveTopLeft(pair(layer["at"]));
    else
      box.moveCenter(whole.center());
    drawShape(painter, layer, box);
  }
  painter.end();

  const QPointF caps = pair(row["caps"]);
  return caps.isNull() ? kit::Picture(image) : kit::Picture(image).stretchable(caps.x(), caps.y());
}

}  // namespace resources
