#include "photo/post_pages.h"

#include <cmath>

#include "kit/gesture.h"

namespace photo {

constexpr double gap = 5;  // above the content

PostPages::PostPages(QRectF frame) : ScrollView(frame) {
  setPaging(true);
  setIndicators(false);
  setBounces(false, true);
  scrollsToTop = false;
  on_drag_begin = [this] { align(); };
  // A drag from the left edge leads back, wherever the pages are.
  kit::Gesture* turning = gestures().front().get();
  turning->should_begin = [turning] { return turning->location().x() > 38; };
}

void PostPages::show(int count, int page) {
  for (const auto& [_, old] : std::exchange(pages_, {})) old.scroller->removeFromSuperview();
  count_ = count;
  shown_ = -1;
  setContentSize({width() * count, height()});
  setOffset({width() * page, 0});
  arrange();
}

void PostPages::didScroll() {
  ScrollView::didScroll();
  arrange();
}

void PostPages::arrange() {
  if (count_ == 0) return;
  const int now = std::clamp(int(std::lround(offset().x() / width())), 0, count_ - 1);
  if (now == shown_) return;
  std::erase_if(pages_, [&](const auto& each) {
    const bool isFar = std::abs(each.first - now) > 1;
    if (isFar) each.second.scroller->removeFromSuperview();
    return isFar;
  });
  for (const int page : {now, now + 1, now - 1})
    if (page >= 0 && page < count_ && !pages_.contains(page)) add(page);
  shown_ = now;
  for (const auto& [page, each] : pages_) each.scroller->setTouchable(page == now);  // keys go to it alone, too
  if (on_turn) on_turn(now);
}

void PostPages::add(int page) {
  auto scroller = ScrollView::add<kit::ScrollView>(bounds().translated(width() * page, 0));
  scroller->setIndicators(false);
  pages_[page].scroller = scroller;
  remake(page);
  align();
}

void PostPages::remake(int page) {
  const auto there = pages_.find(page);
  if (there == pages_.end()) return;
  auto& [scroller, content] = there->second;
  if (content) content->removeFromSuperview();
  content = make_page(page);
  content->setFrame(content->bounds().translated(0, gap));
  scroller->addSubview(content);
  fit(page);
}

void PostPages::fit(int page) {
  if (const auto there = pages_.find(page); there != pages_.end())
    there->second.scroller->setContentSize({width(), there->second.content->height() + gap});
}

kit::View* PostPages::at(int page) const {
  const auto there = pages_.find(page);
  return there == pages_.end() ? nullptr : there->second.content.get();
}

void PostPages::align() {
  const auto now = pages_.find(shown_);
  if (now == pages_.end()) return;
  const double y = now->second.scroller->offset().y();
  for (const auto& [page, each] : pages_)
    if (page != shown_) each.scroller->setOffset({0, std::clamp(y, 0.0, each.scroller->range().height())});
}

}  // namespace photo
