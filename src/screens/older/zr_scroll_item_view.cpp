#include "screens/older/zr_scroll_item_view.h"

#include "kit/text_layout.h"

ZRScrollItemView::ZRScrollItemView(QRectF frame, Category category, const QString& label)
    : ZRView(frame), category_(category), label_(label) {}

void ZRScrollItemView::setAvatarImg(const kit::Picture& picture) {
  avatarImg = picture;
  setNeedsDisplay();
}

void ZRScrollItemView::setFontColor(QColor color) {
  fontColor_ = color;
  setNeedsDisplay();
}

void ZRScrollItemView::setCheckable(bool on) {
  checkable_ = on;
  setNeedsDisplay();
}

/// The frame and the mark hang over the edges.
QRectF ZRScrollItemView::drawnArea() const { return {-2, -2, width() + 8, width() + 50}; }

void ZRScrollItemView::draw(QPainter& painter) {
  const double w = width();
  const auto put = [&](const char* name, QRectF place) { kit::Picture::named(name).draw(painter, place); };
  const bool isFramed = category_ == Category::Framed, canCheck = category_ == Category::Checkable;
  const QRectF picture = isFramed ? QRectF(5, 5, w - 10, w - 10) : QRectF(3, 3, w - 5, w - 5);
  if (!avatarImg.isNull())
    avatarImg.draw(painter, picture);
  else if (canCheck)
    put("filled.png", picture);
  if (isFramed) put("me-homeFrm.png", {-2, -2, w + 8, w + 8});
  if (canCheck) {
    put("me-homeFrm.png", {-2, -2, w + 5, w + 5});
    if (checkable_) put("me-invcheckbg.png", {0, w, w, 35});
    if (checkable_ && state_) put("me-invChk.png", {10, w + 10, 35, 35});
  }
  const kit::TextLayout caption(label_, {.font = kit::font(12), .alignment = Qt::AlignHCenter}, {w, 20});
  caption.draw(painter, {0, w + 3}, canCheck ? QColor(Qt::black) : fontColor_);
}

bool ZRScrollItemView::touch(const kit::Touch& touch) {
  if (touch.phase != kit::Touch::Phase::Ended) return true;
  const auto kept = shared_from_this();
  if (category_ == Category::Checkable) {
    state_ = !state_;
    setNeedsDisplay();
  }
  if (itemClicked) itemClicked(*this);
  return true;
}
