#include "screens/older/zr_ratting_view.h"

namespace {

const char* const empty = "rate1.png";
const char* const filled = "rate2.png";

}  // namespace

ZRRattingView::ZRRattingView(QRectF frame) : ImageView(frame, kit::Picture::named(empty)) { setFit(Fit::Center); }

bool ZRRattingView::touch(const kit::Touch& touch) {
  using Phase = kit::Touch::Phase;
  const auto kept = shared_from_this();
  if (touch.phase == Phase::Began && rattingViewWillFinishRatting) rattingViewWillFinishRatting(*this);
  if (touch.phase == Phase::Ended && rattingViewDidFinishRatting) rattingViewDidFinishRatting(*this);
  return true;
}

ZRRattingBGView::ZRRattingBGView(QRectF frame) : View(frame) {
  for (int tag = 1; tag <= 5; ++tag) {
    stars.push_back(add<ZRRattingView>(QRectF(30 + 30 * tag, 23, 30, 30)));
    stars.back()->setTag(tag);
  }
}

void ZRRattingBGView::viewWillFinishRatting() {
  if (starViewTag > 5) return;
  for (const auto& star : stars)
    if (star->tag() <= starViewTag) star->setImage(kit::Picture::named(filled));
}

void ZRRattingBGView::didFinishRatting() {
  if (starViewTag < 1) return;
  for (const auto& star : stars)
    if (star->tag() > starViewTag) star->setImage(kit::Picture::named(empty));
}
