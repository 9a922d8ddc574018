#include "shell/older/zr_simple_page_view.h"

using kit::Picture;

ZRSimplePageView::ZRSimplePageView(QRectF frame)
    : Control(frame),
      normalImg(Picture::named("page_normal.png")),
      selImg(Picture::named("page_sel.png")),
      backImg(Picture::named("page_background.png").stretchable(10, 5)) {}

void ZRSimplePageView::setTotalPage(int pages) {
  totalPage_ = pages;
  setNeedsDisplay();
}

void ZRSimplePageView::setCurrentPage(int page) {
  currentPage_ = page;
  setNeedsDisplay();
}

void ZRSimplePageView::draw(QPainter& painter) {
  if (totalPage_ < 1) return;
  const QSizeF dot = normalImg.size();
  const double step = eachWidth + dot.width(), line = step * (totalPage_ - 1) - dot.width();
  const double left = (width() - line) / 2 - dot.width(), top = (height() - dot.height()) / 2;
  if (totalPage_ > 1)
    backImg.draw(painter,
                 {left + dot.width(), (height() - backImg.size().height()) / 2, line, backImg.size().height()});
  for (int page = 0; page < totalPage_; ++page) {
    const bool isSelected = page == currentPage_ || totalPage_ == 1;
    (isSelected ? selImg : normalImg).draw(painter, {{left + page * step, top}, dot});
  }
}

bool ZRSimplePageView::touch(const kit::Touch& touch) {
  const bool isTap = isHighlighted() && touch.phase == kit::Touch::Phase::Ended;
  Control::touch(touch);
  if (!isTap) return true;
  const int next = currentPage_ + (convertFromWindow(touch.position).x() < width() / 2 ? -1 : 1);
  setCurrentPage(std::clamp(next, 0, std::max(totalPage_ - 1, 0)));
  if (on_change) on_change();
  return true;
}
