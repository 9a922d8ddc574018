#pragma once

#include <QPainter>
#include <QQuickItem>
#include <QTransform>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "kit/geometry.h"
#include "kit/picture.h"

namespace kit {

class Gesture;
class Screen;
class Window;

struct Touch {
  enum class Phase { Began, Moved, Ended, Cancelled };
  Phase phase = Phase::Began;
  QPointF position;               // in the window
  double time = 0;                // seconds, from a clock that only goes forward
  int taps = 1;                   // 2 for the second touch of a double tap
  std::optional<QPointF> second;  // another finger, while there is one
  bool mouse = false;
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
  QRectF bounds() const { return {0, 0, place_.width(), place_.height()}; }
  double x() const { return place_.x(); }  // where the view is heading, while it is animated
  double y() const { return place_.y(); }
  double width() const { return place_.width(); }
  double height() const { return place_.height(); }
  QPointF center() const { return frame().center(); }
  void setCenter(QPointF);
  void setTransform(const QTransform&);  // about the centre
  const QTransform& transform() const;
  QPointF convertTo(const View* other, QPointF) const;  // nullptr: to the window
  QRectF convertTo(const View* other, QRectF) const;
  QPointF convertFromWindow(QPointF) const;
  virtual QSizeF sizeThatFits(QSizeF room) const;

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
  View* superview() const { return superview_; }
  Window* phoneWindow() const { return window_; }  // nullptr while the view is not on the screen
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
  View* viewWithTag(int) const;  // this view or the first one below it, depth first
  template <class T>
  std::shared_ptr<T> find(int tag) const {  // typed, and empty when the kind differs
    View* found = viewWithTag(tag);
    return found ? std::dynamic_pointer_cast<T>(found->shared_from_this()) : nullptr;
  }

  // Look.
  void setAlpha(double);
  double alpha() const { return alpha_; }
  void setHidden(bool);
  bool isHidden() const { return hidden_; }
  void setBackground(QColor);  // invalid colour: none
  QColor background() const { return background_; }
  void setBackground(const Picture&);  // stretched over the whole view
  void setCornerRadius(double);        // rounds background, border and, when clipping, content
  void setBorder(double width, QColor);
  void setShadow(QColor, double blur, QSizeF offset = {0, 0});
  double cornerRadius() const;
  void setClipsToBounds(bool);  // off by default: children may hang out
  bool clipsToBounds() const;
  /// Group alpha, round clip: the subtree drawn as one picture, which also scrolls faster than many. For rows that
  /// seldom change.
  void setFlattened(bool);

  void setNeedsDisplay();
  void setNeedsLayout();
  void layoutIfNeeded();

  // Touch.
  void setTouchable(bool on) { touchable_ = on; }  // off: this view and all below it let touches through
  bool isTouchable() const { return touchable_; }
  void addGesture(std::shared_ptr<Gesture>);
  const std::vector<std::shared_ptr<Gesture>>& gestures() const;

  /// The phone's rule: children first, topmost first; nothing hidden, transparent, untouchable or outside
  /// the bounds is hit. The point is in this view's coordinates. Override to let touches fall through.
  virtual View* hitTest(QPointF);
  bool isInReach() const;  // a finger on the middle of what is seen of it finds it: it lies under no other page

  /// Takes a touch that this view was hit by; false hands the whole touch on to the superview.
  virtual bool touch(const Touch&) { return false; }

  /// True for a view with a Qt Quick item inside that is to get mouse, touch and wheel itself, such as a text
  /// field. Gestures still watch, and take the touch away from it when they begin.
  virtual bool takesNativeInput() const { return false; }

  /// True for what is pressed or typed into: the tap gestures of views around it leave its touches alone.
  virtual bool ownsTaps() const { return false; }

  /// True for what is moved or chosen from by dragging. Anything else in a list loses a touch that leaves its
  /// place: that is no tap, whether the list can follow it or not.
  virtual bool followsDrags() const { return false; }

  /// A key that nothing being typed into has used. Asked from the topmost view down until one answers true.
  virtual bool key(const QKeyEvent&) { return false; }

  /// A key while Tab has led to this view or to something in it. Asked from there up, before all others.
  virtual bool keyInside(const QKeyEvent&) { return false; }

  // Typing.
  virtual bool becomeFirstResponder() { return false; }
  virtual void resignFirstResponder() {}
  virtual bool isFirstResponder() const { return false; }
  bool endEditing();  // whatever types at or below this view stops

 protected:
  /// The item that subviews hang in: the view itself, or one inside it that moves them all at once, as a scroll
  /// view's content does. Never a view; `superview()` of what lies in it is this view.
  virtual QQuickItem* subviewHolder() { return this; }
  virtual void layoutSubviews() {}  // after the size or the subviews have changed
  virtual void draw(QPainter&) {}   // over the background; rastered once, until setNeedsDisplay()
  virtual bool drawsContent() const { return false; }    // true in each view that overrides draw()
  virtual QRectF drawnArea() const { return bounds(); }  // what draw() fills; the less, the faster
  /// The picture over the background and where it goes, for a view that has one ready instead of drawing it.
  virtual Picture content(QRectF& place);
  virtual void didMoveToWindow() {}
  void insideChanged();  // what shows below this view is another: tells groups drawn as one picture

  void geometryChange(const QRectF& now, const QRectF& before) override;
  void itemChange(ItemChange, const ItemChangeData&) override;
  QSGNode* updatePaintNode(QSGNode*, UpdatePaintNodeData*) override;

 private:
  friend class Animator;
  friend class Screen;
  friend class Stage;
  friend class ViewPainter;
  friend class Window;
  struct Looks;  // what few views have: corners, border, shadow, transform, gestures
  Looks& looks();
  void place(QRectF);  // without regard to the transform
  void hang(const std::shared_ptr<View>&, size_t index);
  void wake();     // there is something to do before the next frame
  void prepare();  // does it
  void changed();  // what shows is another
  void groupingChanged();
  void redrawAll();
  void updateAll();
  bool isTurned() const;  // or in something that is
  void movedTo(Window*);
  std::vector<struct Layer> layers() const;
  QRectF contentPlaceNow() const;
  bool drawsAsOne() const;  // then the subviews have no pictures of their own
  bool isInGroup() const;
  QTransform toSuperview() const;
  QTransform toWindow() const;

  // What is on the screen right now, while the values above are already where an animation will end.
  void showFrame(QRectF);
  void showBackground(QColor);
  void showTransform(const QTransform&);
  const void* transformKey() const;  // what its animation goes by

  std::vector<std::shared_ptr<View>> subviews_;
  std::unique_ptr<Looks> looks_;
  View* superview_ = nullptr;
  Window* window_ = nullptr;
  Screen* screen_ = nullptr;  // whose page this is
  QRectF place_;
  QColor background_, shownBackground_;
  Picture content_;
  QRectF contentPlace_;
  double alpha_ = 1;
  int tag_ = 0;
  bool hidden_ = false;
  bool touchable_ = true;
  bool needsLayout_ = true, needsDisplay_ = true;
  bool isOne_ = false;    // as drawsAsOne() said last
  bool waiting_ = false;  // in the stage's list
};

template <class T, class... Args>
std::shared_ptr<T> make(Args&&... args) {
  return std::make_shared<T>(std::forward<Args>(args)...);
}

}  // namespace kit
