#include <algorithm>

#include "kit/animation.h"
#include "kit/glyph.h"
#include "kit/table_view.h"

namespace kit {
namespace {

constexpr double margin = 15, signRoom = 38;

}  // namespace

TableCell::TableCell(QString reuseName) : reuseName_(std::move(reuseName)), content_(add<View>()) {
  setBackground(look::card);
}

Label& TableCell::text() {
  if (!text_) text_ = content_->add<Label>(QRectF(), QString(), font(16));
  setNeedsLayout();
  return *text_;
}

Label& TableCell::detail() {
  if (!detail_) detail_ = content_->add<Label>(QRectF(), QString(), font(14), look::secondText);
  setNeedsLayout();
  return *detail_;
}

ImageView& TableCell::image() {
  if (!image_) image_ = content_->add<ImageView>();
  setNeedsLayout();
  return *image_;
}

void TableCell::setAccessory(Accessory kind) {
  if (kind == Accessory::None) return setAccessoryView(nullptr);
  static const Picture arrow = glyph(Glyph::Arrow, 14, look::hint), check = glyph(Glyph::Check, 16, look::accent);
  const Picture& picture = kind == Accessory::Arrow ? arrow : check;
  setAccessoryView(make<ImageView>(QRectF({}, picture.size()), picture));
}

void TableCell::setAccessoryView(std::shared_ptr<View> view) {
  if (accessory_) accessory_->removeFromSuperview();
  accessory_ = std::move(view);
  if (accessory_) addSubview(accessory_);
  setNeedsLayout();
}

bool TableCell::touch(const Touch& touch) {
  auto* table = dynamic_cast<TableView*>(superview());
  if (!table) return false;
  if (touch.phase == Touch::Phase::Moved) return true;
  shading_.cancel();
  if (touch.phase == Touch::Phase::Began) {
    shading_ = after(0.08, [this, self = weak_from_this()] {
      if (!self.expired()) shade(true);
    });
  } else if (touch.phase == Touch::Phase::Ended && bounds().contains(mapFromScene(touch.position))) {
    table->select(*this);
  } else {
    shade(false);
  }
  return true;
}

void TableCell::shade(bool on, bool animated) {
  shading_.cancel();
  if (on && highlights_) {
    if (!shade_) {
      shade_ = make<View>(bounds());
      shade_->setBackground(look::hairline);
      insertSubview(shade_, 0);
    }
    shade_->setAlpha(1);
  } else if (shade_) {
    animate(animated ? 0.3 : 0, [this] { shade_->setAlpha(0); });
  }
}

void TableCell::edit(std::shared_ptr<Button> sign, std::shared_ptr<Button> remove, double open) {
  const auto swap = [this](std::shared_ptr<Button>& old, std::shared_ptr<Button>& now) {
    if (old == now) return;
    if (old) old->removeFromSuperview();
    old = std::move(now);
    if (old) addSubview(old);
  };
  swap(sign_, sign);
  swap(remove_, remove);
  open_ = open;
  layoutSubviews();
}

void TableCell::layoutSubviews() {
  const double left = (sign_ ? signRoom : 0) - open_;
  const double right = accessory_ ? accessory_->frame().width() + margin + 5 : 0;
  content_->setFrame({left, 0, width() - right - (sign_ ? signRoom : 0), height()});
  if (accessory_)
    accessory_->setCenter({width() - margin - accessory_->frame().width() / 2 - open_, height() / 2});
  if (sign_) sign_->setFrame({-open_, 0, signRoom + 6, height()});
  if (remove_) remove_->setFrame({width() - open_, 0, std::max(open_, remove_->frame().width()), height()});
  if (shade_) shade_->setFrame(bounds());
  layoutStock();
}

void TableCell::layoutStock() {
  const QSizeF room = content_->bounds().size();
  double left = margin, right = room.width() - (accessory_ ? 5 : margin);
  if (image_) {
    const QSizeF size = image_->frame().isEmpty() ? image_->sizeThatFits(room) : image_->frame().size();
    image_->setFrame({{left, (room.height() - size.height()) / 2}, size});
    left += size.width() + 12;
  }
  if (detail_) {
    const double wide = std::min(detail_->sizeThatFits(room).width(), (right - left) * 0.6);
    detail_->setFrame({right - wide, 0, wide, room.height()});
    right -= wide + 10;
  }
  if (text_) text_->setFrame({left, 0, std::max(0.0, right - left), room.height()});
}

}  // namespace kit
