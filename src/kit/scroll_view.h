#pragma once

#include "kit/view.h"

namespace kit {

/// A window onto a larger content: dragged with inertia, pulled over its ends, with room around the content
/// that insets give. Subviews lie in the content's coordinates. Wheel, touchpad and keys count as drags.
class ScrollView : public View {
 public:
  explicit ScrollView(QRectF frame = {});
  ~ScrollView() override;

  void setContentSize(QSizeF);
  QSizeF contentSize() const { return contentSize_; }
  void setOffset(QPointF, bool animated = false);  // taken as it is, also outside the ends
  QPointF offset() const { return offset_; }
  void setInsets(QMarginsF);  // may be animated; a content at its top stays there
  QMarginsF insets() const { return insets_; }
  QPointF heading() const;  // where a programmed scroll under way will end; else where it is
  QRectF range() const;     // the offsets at rest
  QRectF visibleContent() const { return {offset_, size()}; }
  void scrollTo(QRectF content, bool animated = true);  // just far enough to show it
  void scrollToTop(bool animated = true);

  void setPaging(bool);                                     // comes to rest on whole pages
  void setBounces(bool vertical, bool horizontal = false);  // pulls over the end although the content fits
  void setScrollable(bool);
  void setIndicators(bool vertical, bool horizontal = false);
  bool scrollsToTop = true;  // on a tap on the status band

  /// The one subview that grows, between two fingers or by Ctrl and the wheel.
  void setZoom(double least, double most);
  std::function<View*()> zoomed;
  double zoomScale() const;
  void setZoomScale(double, bool animated = false);

  bool isDragging() const;
  bool isDecelerating() const;

  QQuickItem* contentItem() const;  // for a Qt Quick item of one's own in the content

  bool key(const QKeyEvent&) override;

  std::function<void()> on_scroll;
  std::function<void()> on_drag_begin;
  std::function<void(bool willDecelerate)> on_drag_end;
  std::function<void()> on_rest;           // after inertia, not after a programmed scroll
  std::function<void()> on_animation_end;  // after a programmed scroll
  /// A further turn of the wheel, or a key, up or down at an end that was reached before. Unset: a view around
  /// this one may have it.
  std::function<void(double by)> on_push;

 protected:
  virtual void didScroll();  // before on_scroll; call the base
  /// Where a movement that began at `from` and would end at `to` shall come to rest: whole pages, if paging.
  virtual QPointF restFor(QPointF from, QPointF to) const;
  QQuickItem* subviewHolder() override;
  void geometryChange(const QRectF& now, const QRectF& before) override;
  void didMoveToWindow() override;
  void wheelEvent(QWheelEvent*) override;

 private:
  friend class Scroller;
  QSizeF contentSize_;
  QPointF offset_;
  QMarginsF insets_;
  std::unique_ptr<class Scroller> scroller_;
};

}  // namespace kit
