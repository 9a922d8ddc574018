#include "effects/ornament_layer.h"

#include <QFontMetricsF>
#include <QKeyEvent>
#include <QPainterPath>
#include <algorithm>

#include "effects/label_writer.h"
#include "kit/button.h"
#include "kit/self.h"
#include "resources/resources.h"

namespace effects {
namespace {

constexpr double room = 14;  // points around an ornament, for its cross and for fingers

QFont labelFont(double pixels) {
  QFont font = kit::font(14);
  font.setPixelSize(std::max(1, int(pixels)));
  return font;
}

/// Of a label that is 100 pixels high.
double labelWidth(const QString& text) { return QFontMetricsF(labelFont(80)).horizontalAdvance(text) + 20; }

double heightOf(const Ornament& ornament, double width) {
  if (!ornament.text.isNull()) return 100 * width / labelWidth(ornament.text);
  const QSizeF size =
      ornament.picture.isNull() ? kit::Picture::named(ornament.sticker).size() : ornament.picture.size();
  return size.isEmpty() ? width : width * size.height() / size.width();
}

/// The font has no bold face, and the one that Qt makes up is another in each size, none in large ones: here
/// letters get an outline instead. Emoji have none, and stay as they are.
void drawLabel(QPainter& painter, const Ornament& label, QRectF place) {
  const QFont font = labelFont(0.8 * place.height());
  const QFontMetricsF metrics(font);
  const QPointF start = place.center() + QPointF(-metrics.horizontalAdvance(label.text) / 2,
                                                 (metrics.ascent() - metrics.descent()) / 2);
  QPainterPath letters;
  letters.addText(start, font, label.text);
  const double outline = place.height() / 25, depth = place.height() / 30;
  const auto pen = [&](QColor color) { return QPen(color, outline, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin); };
  constexpr QColor shadow(0, 0, 0, 110);
  painter.setPen(pen(shadow));
  painter.setBrush(shadow);
  painter.drawPath(letters.translated(depth, depth));
  painter.strokePath(letters, pen(label.color));
  painter.setPen(label.color);
  painter.setFont(font);
  painter.drawText(start, label.text);
}

void draw(QPainter& painter, const Ornament& ornament, QRectF place) {
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  if (!ornament.text.isNull()) return drawLabel(painter, ornament, place);
  if (!ornament.picture.isNull()) return painter.drawImage(place, ornament.picture);
  const double size = kit::Picture::named(ornament.sticker).size().width();
  const double ratio = place.width() * painter.device()->devicePixelRatio() / std::max(size, 1.0);
  painter.drawImage(place, resources::drawPicture(ornament.sticker, ratio).image);
}

}  // namespace

QImage drawOrnaments(const std::vector<Ornament>& ornaments, QSize pixels) {
  QImage image(pixels, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  QPainter painter(&image);
  for (const Ornament& ornament : ornaments) {
    const double width = ornament.width * pixels.width(), height = heightOf(ornament, width);
    painter.save();
    painter.translate(ornament.center * pixels.width());
    painter.rotate(ornament.angle);
    draw(painter, ornament, {-width / 2, -height / 2, width, height});
    painter.restore();
  }
  return image;
}

class OrnamentLayer::Item : public Grip {
 public:
  Item(const Ornament& ornament, double side) : shown(ornament), side_(side) { arrange(); }
  Ornament shown;

  void setChosen(bool chosen, std::function<void()> remove = {}) {
    if (chosen == (cross_ != nullptr)) return;
    if (cross_) cross_->removeFromSuperview();
    cross_ = chosen ? add<kit::Button>(QRectF(0, 0, 2 * room, 2 * room), std::move(remove)) : nullptr;
    if (cross_) cross_->setImage(kit::Picture::named("ornament_remove"));
    setNeedsDisplay();
  }

  bool key(const QKeyEvent& event) override { return cross_ && Grip::key(event); }  // the chosen one's

  bool isChosen() const { return cross_ != nullptr; }

  void write(const Ornament& label) {
    shown.width *= labelWidth(label.text) / labelWidth(shown.text);  // letters stay as large as they are
    shown.text = label.text;
    shown.color = label.color;
    arrange();
    setNeedsDisplay();
  }

  void change(const Change& change) {
    shown.center += change.by / side_;
    shown.center = {std::clamp(shown.center.x(), 0.0, 1.0), std::clamp(shown.center.y(), 0.0, 1.0)};
    shown.width = std::clamp(shown.width * change.scale, 0.06, 2.0);
    shown.angle = std::remainder(shown.angle + change.turn, 360);
    arrange();
  }

 protected:
  void draw(QPainter& painter) override {
    const QRectF place = bounds().adjusted(room, room, -room, -room);
    effects::draw(painter, shown, place);
    if (!cross_) return;
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(QColor(255, 255, 255, 200), 1, Qt::DashLine));
    painter.drawRect(place);
  }
  bool drawsContent() const override { return true; }

 private:
  void arrange() {
    const double width = shown.width * side_;
    const QSizeF size(width + 2 * room, heightOf(shown, width) + 2 * room);
    setTransform({});
    setFrame({shown.center * side_ - QPointF(size.width(), size.height()) / 2, size});
    setTransform(QTransform().rotate(shown.angle));
  }

  double side_;
  std::shared_ptr<kit::Button> cross_;
};

OrnamentLayer::OrnamentLayer(QRectF frame, std::function<void()> changed)
    : View(frame), changed_(std::move(changed)) {
  setClipsToBounds(true);
}

void OrnamentLayer::setOrnaments(const std::vector<Ornament>& ornaments) {
  const std::vector<Ornament> before = this->ornaments();
  const size_t same = size_t(std::ranges::mismatch(before, ornaments).in1 - before.begin());
  while (subviews().size() > same) subviews().back()->removeFromSuperview();
  for (size_t i = same; i < ornaments.size(); ++i) add(ornaments[i]);
  if (ornaments.size() == before.size() + 1) choose(static_cast<Grip*>(subviews().back().get()));  // the new one
}

std::vector<Ornament> OrnamentLayer::ornaments() const {
  std::vector<Ornament> all;
  for (const auto& item : subviews()) all.push_back(static_cast<Item&>(*item).shown);
  return all;
}

void OrnamentLayer::add(const Ornament& ornament) {
  const auto item = View::add<Item>(ornament, width());
  item->on_change = [item = item.get()](const Grip::Change& change) { item->change(change); };
  item->on_grasp = [this, item = item.get()] {
    wasChosen_ = item->isChosen();
    choose(item);
  };
  item->on_tap = [this, item = item.get()] {
    if (wasChosen_) write(*item);
  };
  item->on_release = [this] {
    if (changed_) changed_();
  };
}

void OrnamentLayer::choose(Grip* chosen) {
  for (const auto& view : subviews()) {
    Item& item = static_cast<Item&>(*view);
    item.setChosen(&item == chosen, [this, &item] { remove(item); });
  }
  chosen_ = chosen ? std::static_pointer_cast<Grip>(chosen->shared_from_this()) : nullptr;
}

void OrnamentLayer::write(Item& item) {
  if (item.shown.text.isNull()) return;
  writeLabel(item.shown, kit::guard(&item, [this, &item](const Ornament& label) {
               item.write(label);
               if (changed_) changed_();
             }));
}

void OrnamentLayer::remove(Item& item) {
  const auto held = item.shared_from_this();
  held->removeFromSuperview();
  chosen_.reset();
  if (changed_) changed_();
}

kit::View* OrnamentLayer::hitTest(QPointF at) {
  View* hit = View::hitTest(at);
  return hit == this ? nullptr : hit;  // beside them lies the picture
}

bool OrnamentLayer::key(const QKeyEvent& event) {
  const auto chosen = chosen_.lock();
  if (!chosen || !chosen->superview()) return false;
  Item& item = static_cast<Item&>(*chosen);
  if (event.key() == Qt::Key_F2)
    write(item);
  else if (event.key() == Qt::Key_Delete || event.key() == Qt::Key_Backspace)
    remove(item);
  else
    return false;
  return true;
}

}  // namespace effects
