#pragma once

#include <memory>
#include <vector>

#include "kit/view.h"

namespace kit {

class Navigation;

/// One full page. Its view is made when it is first asked for, which for a pushed screen is when it is
/// uncovered: a screen below the top one may never load its view.
class Screen : public std::enable_shared_from_this<Screen> {
 public:
  Screen() = default;
  virtual ~Screen();
  Screen(const Screen&) = delete;
  Screen& operator=(const Screen&) = delete;

  const std::shared_ptr<View>& view();
  bool isViewLoaded() const { return view_ != nullptr; }
  bool isAppeared() const { return appearance_ == Appearance::Coming || appearance_ == Appearance::There; }

  Navigation* navigation() const;  // the stack that holds this screen or one around it
  Screen* parent() const { return parent_; }
  /// Its view is placed, and taken away again, by the caller; the child appears and disappears with it.
  void addChild(std::shared_ptr<Screen>);
  void removeFromParent();
  const std::vector<std::shared_ptr<Screen>>& children() const { return children_; }

  /// Over everything of this window, until dismissed.
  void present(std::shared_ptr<Screen>, bool animated = true, std::function<void()> done = {});
  void dismiss(bool animated = true, std::function<void()> done = {});  // itself, or what it presents
  Screen* presented() const { return outermost().presented_.get(); }
  Screen* presenter() const { return outermost().presenter_; }

  QString title;
  bool leavable = true;       // by Escape and a swipe from the left edge
  virtual void goBack();      // what those two do: pop, or dismiss
  QString className() const;  // "ZRLoginController", without its namespace

  /// True when this screen is of that kind, for looking one up in a stack.
  template <class T>
  bool is() const {
    return dynamic_cast<const T*>(this) != nullptr;
  }

 protected:
  friend class Navigation;
  friend class Window;
  virtual void loadView();  // an empty page of the screen's size; or setView() another
  void setView(std::shared_ptr<View>);
  virtual void viewDidLoad() {}
  virtual void viewWillAppear(bool animated) { (void)animated; }
  virtual void viewDidAppear(bool animated) { (void)animated; }
  virtual void viewWillDisappear(bool animated) { (void)animated; }
  virtual void viewDidDisappear(bool animated) { (void)animated; }

  /// Tells this screen and its children in sight, each once: `finished` tells will from did.
  virtual void appear(bool shown, bool animated, bool finished);
  virtual std::shared_ptr<Screen> front() const { return nullptr; }  // the child a container shows; none: itself

 private:
  friend class View;
  enum class Appearance { Gone, Coming, There, Going };
  const Screen& outermost() const { return parent_ ? parent_->outermost() : *this; }
  Screen& outermost() { return parent_ ? parent_->outermost() : *this; }
  void viewMoved(bool onScreen);  // what nobody else tells: a child's view was placed or taken

  std::shared_ptr<View> view_;
  std::vector<std::shared_ptr<Screen>> children_;
  Screen* parent_ = nullptr;
  std::shared_ptr<Screen> presented_;
  Screen* presenter_ = nullptr;
  Appearance appearance_ = Appearance::Gone;
  bool managed_ = false;  // a stack, the window or a presenter tells when it appears
};

/// A stack of screens of which the top one shows. Pushing and popping from inside any of a screen's own
/// operations is fine: it takes effect when that operation has returned.
class Navigation : public Screen {
 public:
  explicit Navigation(std::shared_ptr<Screen> root = {});

  void push(std::shared_ptr<Screen>, bool animated = true);
  std::shared_ptr<Screen> pop(bool animated = true);  // never the root
  void popTo(const Screen*, bool animated = true);    // not in the stack: nothing happens
  void popToRoot(bool animated = true);
  void setScreens(std::vector<std::shared_ptr<Screen>>, bool animated = false);
  void remove(const Screen*);  // also from the middle

  const std::vector<std::shared_ptr<Screen>>& screens() const { return screens_; }
  std::shared_ptr<Screen> top() const { return screens_.empty() ? nullptr : screens_.back(); }
  template <class T>
  std::shared_ptr<T> find() const {  // the topmost of its kind
    for (auto it = screens_.rbegin(); it != screens_.rend(); ++it)
      if (auto found = std::dynamic_pointer_cast<T>(*it)) return found;
    return nullptr;
  }
  bool swipeBack = true;  // a drag from the left edge pops

 protected:
  void viewDidLoad() override;
  void appear(bool shown, bool animated, bool finished) override;
  std::shared_ptr<Screen> front() const override { return shown_; }

 private:
  struct Change;  // from one page to another, as seen on the screen
  void settle(bool animated, bool forward);
  void show(std::shared_ptr<Screen> next, bool animated, bool forward);
  void finishChange();
  void drop(std::shared_ptr<Screen>);
  void swipe(class PanGesture&);

  std::vector<std::shared_ptr<Screen>> screens_;
  std::shared_ptr<Screen> shown_;
  std::shared_ptr<View> pages_;  // at the bottom, so that what others add stays above the pages
  std::shared_ptr<Change> change_;
  bool settling_ = false;
};

}  // namespace kit
