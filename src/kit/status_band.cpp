#include "kit/status_band.h"

#include <QTime>

#include "kit/controls.h"
#include "kit/device.h"
#include "kit/text_layout.h"

namespace kit {
namespace {

QString timeNow() { return QTime::currentTime().toString("HH:mm"); }

}  // namespace

StatusBand::StatusBand() : View({0, 0, screenWidth, statusBand}), time_(timeNow()) {
  clock_.start(5, [this] {
    if (timeNow() == time_) return;
    time_ = timeNow();
    setNeedsDisplay();
  });
  const auto sign = add<Spinner>(QPointF(54, 10.5), 12);
  busy_ = onNetworkBusy([sign = sign.get()](bool on) { on ? sign->start() : sign->stop(); });
}

void StatusBand::setColor(QColor color) {
  if (color == color_) return;
  color_ = color;
  setNeedsDisplay();
}

void StatusBand::draw(QPainter& painter) {
  painter.setPen(Qt::NoPen);
  painter.setBrush(color_);
  for (int i = 0; i < 5; ++i) painter.drawEllipse(QRectF(7 + i * 7.5, 7.5, 5.5, 5.5));
  painter.drawRoundedRect(QRectF(292.5, 7.5, 18, 6), 0.5, 0.5);
  painter.drawRect(QRectF(313.5, 9, 1.5, 3));
  painter.setBrush(Qt::NoBrush);
  painter.setPen(QPen(color_, 0.5));
  painter.drawRoundedRect(QRectF(291.25, 6.25, 20.5, 8.5), 1.5, 1.5);
  const TextLayout time(time_, {font(12, true), LineBreak::Clip, Qt::AlignHCenter, 1}, {width(), 0});
  time.draw(painter, {0, (height() - time.size().height()) / 2}, color_);
}

}  // namespace kit
