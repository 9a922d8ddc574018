#include "kit/scroll_indicator.h"

#include <QPointer>
#include <QQuickWindow>
#include <QSGRectangleNode>
#include <algorithm>

#include "kit/animation.h"

namespace kit {
namespace {

constexpr double thick = 2.5, edge = 2.5, shortest = 32;
constexpr double stays = 0.4, fades = 0.25;

}  // namespace

ScrollIndicator::ScrollIndicator(ScrollView& view) : QQuickItem(&view), view_(view) {
  setFlag(ItemHasContents);
  setZ(1);
  setOpacity(0);
}

void ScrollIndicator::show() {
  rested_ = 0;
  setOpacity(1);
  if (std::exchange(shown_, true)) return;
  eachFrame(view_, [this, alive = QPointer(this)](double seconds) {
    if (!alive) return false;
    rested_ = view_.isDragging() || view_.isDecelerating() ? 0 : rested_ + seconds;
    setOpacity(std::clamp(1 - (rested_ - stays) / fades, 0.0, 1.0));
    return shown_ = opacity() > 0;
  });
}

void ScrollIndicator::place(double gone, double way, Qt::Orientation along) {
  const QMarginsF insets = view_.insets();
  const bool down = along == Qt::Vertical;
  const double room =
      down ? view_.height() - insets.top() - insets.bottom() : view_.width() - insets.left() - insets.right();
  setVisible(way > 0 && room > 0);
  if (!isVisible()) return;
  const double over = std::max({-gone, gone - way, 0.0});
  const double length = std::max(std::max(room * room / (room + way), shortest) - over, 8.0);
  const double at = edge + std::clamp(gone / way, 0.0, 1.0) * (room - length - 2 * edge);
  setPosition(down ? QPointF(view_.width() - thick - edge, insets.top() + at)
                   : QPointF(insets.left() + at, view_.height() - thick - edge));
  setSize(down ? QSizeF(thick, length) : QSizeF(length, thick));
}

QSGNode* ScrollIndicator::updatePaintNode(QSGNode* node, UpdatePaintNodeData*) {
  auto* bar = node ? static_cast<QSGRectangleNode*>(node) : window()->createRectangleNode();
  bar->setColor(QColor(58, 65, 69, 100));
  bar->setRect(boundingRect());
  return bar;
}

}  // namespace kit
