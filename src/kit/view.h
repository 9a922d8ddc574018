#pragma once

#include <QPainter>
#include <QQuickItem>
#include <QTransform>
#include <functional>
#include <memory>
#include <vector>

#include "kit/geometry.h"
#include "kit/picture.h"

namespace kit {

class Gesture;
class Window;

struct Touch {
  enum class Phase { Began, Moved, Ended, Cancelled };
  Phase phase = Phase::Began;
  QPointF position;     // in the window
  double time = 0;      // seconds, from a clock that only goes forward
  int taps = 1;         // 2 for the second touch of a double tap
};

/// Everything on the screen is a view: a rectangle in its parent, with children on top of it.
/// Views live on the main thread. A parent holds its subviews; whoever else needs one may hold it too.
class View : public QQuickItem, public std::enable_shared_from_this<View> {
 public:
  explicit View(QRectF frame = {});
  ~View() override;

  // Place. Points, in the parent's coordinates; under a transform the frame is the covering rectangle.
  QRectF frame() const;
  void setFrame(QRectF);
  QRectF bounds() const { return {0, 0, width(), height()}; }
  QPointF center() const { return frame().center(); }
  void setCenter(QPointF);
  void setTransform(const QTransform&);             // about the centre
  const QTransform& transform() const;
  QPointF convertTo(const View* other, QPointF) const;   // nullptr: to the window
  QRectF convertTo(const View* other, QRectF) const;
  virtual QSizeF sizeThatFits(QSizeF room) const;
  void sizeToFit();                                 // keeps the top-left corner

  // Tree. The last subview lies on top.
  void addSubview(std::shared_ptr<View>);
  void insertSubview(std::shared_ptr<View>, int index);
  void insertSubviewAbove(std::shared_ptr<View>, const View* sibling);
  void insertSubviewBelow(std::shared_ptr<View>, const View* sibling);
  void removeFromSuperview();
  void removeAllSubviews();
  void bringToFront(View* subview);
  void sendToBack(View* subview);
  const std::vector<std::shared_ptr<View>>& subviews() const;
  View* superview() const;
  Window* phoneWindow() const;                      // nullptr while the view is not on the screen
  bool isInside(const View* ancestor) const;

  /// Makes a subview and adds it: `auto title = add<Label>(frame, text);`
  template <class T, class... Args>
  std::shared_ptr<T> add(Args&&... args) {
    auto made = std::make_shared<T>(std::forward<Args>(args)...);
    addSubview(made);
    return made;
  }

  void setTag(int tag) { tag_ = tag; }
  int tag() const { return tag_; }
  View* viewWithTag(int) const;                     // this view or the first one below it, depth first
  template <class T>
  std::shared_ptr<T> find(int tag) const {          // typed, and empty when the kind differs
    View* found = viewWithTag(tag);
    return found ? std::dynamic_pointer_cast<T>(found->shared_from_this()) : nullptr;
  }

  // Look.
  void setAlpha(double);
  double alpha() const { return opacity(); }
  void setHidden(bool);
  bool isHidden() const { return hidden_; }
  void setBackground(QColor);                       // invalid colour: none
  QColor background() const { return background_; }
  void setBackground(const Picture&);               // stretched over the whole view
  void setCornerRadius(double);                     // rounds background, border and, when clipping, content
  void setBorder(double width, QColor);
  void setShadow(QColor, double blur, QSizeF offset = {});
  void setClipsToBounds(bool);                      // off by default: children may hang out
  void setFlattened(bool);                          // group alpha, round clip: the subtree drawn as one picture
  QImage snapshot();                                // the view and what is below it, at the screen's ratio

  void setNeedsDisplay();
  void setNeedsLayout();
  void layoutIfNeeded();

  // Touch.
  void setTouchable(bool on) { touchable_ = on; }   // off: this view and all below it let touches through
  bool isTouchable() const { return touchable_; }
  void addGesture(std::shared_ptr<Gesture>);
  void removeGesture(const Gesture*);
  const std::vector<std::shared_ptr<Gesture>>& gestures() const;

  /// The phone's rule: children first, topmost first; nothing hidden, transparent, untouchable or outside
  /// the bounds is hit. The point is in this view's coordinates. Override to let touches fall through.
  virtual View* hitTest(QPointF);

  /// Takes a touch that this view was hit by; false hands the whole touch on to the superview.
  virtual bool touch(const Touch&) { return false; }

  // Typing.
  virtual bool becomeFirstResponder() { return false; }
  virtual void resignFirstResponder() {}
  virtual bool isFirstResponder() const { return false; }
  bool endEditing();                                // whatever types at or below this view stops

 protected:
  /// The item that subviews hang in: the view itself, or one inside it that moves them all at once, as a scroll
  /// view's content does. Never a view; `superview()` of what lies in it is this view.
  virtual QQuickItem* subviewHolder() { return this; }
  virtual void layoutSubviews() {}
  virtual void draw(QPainter&) {}                   // over the background; rastered once, until setNeedsDisplay()
  virtual bool drawsContent() const { return false; }   // true in each view that overrides draw()
  virtual void didMoveToWindow() {}

  void geometryChange(const QRectF& now, const QRectF& before) override;
  void itemChange(ItemChange, const ItemChangeData&) override;
  void updatePolish() override;
  QSGNode* updatePaintNode(QSGNode*, UpdatePaintNodeData*) override;

 private:
  friend class Painter;
  struct Looks;                                     // what few views have: corners, border, shadow, transform, gestures
  Looks& looks();

  std::vector<std::shared_ptr<View>> subviews_;
  std::unique_ptr<Looks> looks_;
  QColor background_;
  int tag_ = 0;
  bool hidden_ = false;
  bool touchable_ = true;
  bool stale_ = true;
};

template <class T, class... Args>
std::shared_ptr<T> make(Args&&... args) {
  return std::make_shared<T>(std::forward<Args>(args)...);
}

}  // namespace kit
