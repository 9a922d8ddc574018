#include "core/older/message_tip.h"

#include "kit/label.h"

namespace core {
namespace {

constexpr QColor pale = kit::rgb(0x96E0F2);

std::shared_ptr<kit::View> bubble(const QString& picture) {
  const kit::Picture image = kit::Picture::named(picture);
  return std::make_shared<kit::ImageView>(QRectF(QPointF(0, 285), image.size()), image);
}

void addText(kit::View& to, QPointF at, const QString& text, QSizeF room, QColor color) {
  const QFont font = kit::font(14);
  to.add<kit::Label>(QRectF(at, kit::textSize(text, font, room)), text, font, color)->setLines(0);
}

}  // namespace

std::shared_ptr<kit::View> createMsgTip(const QString& text, const QString& bgFilename) {
  const auto tip = bubble(bgFilename);
  addText(*tip, {20, 10}, text, {290, 100}, pale);
  return tip;
}

std::shared_ptr<kit::View> createMsgTip(const QString& title, const QString& content, const QString& bgFilename) {
  const auto tip = bubble(bgFilename);
  tip->add<kit::Label>(QRectF(20, 10, 70, 25), title, kit::font(17), pale);
  addText(*tip, {65, 13}, content, {240, 100}, Qt::white);
  return tip;
}

}  // namespace core
