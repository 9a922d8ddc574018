#pragma once

#include <QQuickWindow>
#include <array>
#include <memory>

#include "kit/screen.h"

namespace kit {

class KeyFocus;
class Stage;
class TouchRouter;

/// The phone: a window 320 points wide with its status band. Screens lie at the bottom, what they present
/// above them, and above all that the overlay for toasts, pop-ups, alerts and touch blockers.
class Window : public QQuickWindow {
 public:
  explicit Window(double height = tallScreen);
  ~Window() override;

  static Window* main();  // the first one made; nullptr before and after

  void setRoot(std::shared_ptr<Screen>);
  Screen* root() const { return root_.get(); }
  std::shared_ptr<Screen> topScreen() const;  // what the user looks at: presented and pushed ones included

  View& overlay() { return *overlay_; }  // the "key window": add, and take away, your own views
  View& content() { return *content_; }
  View& modals() { return *modals_; }  // presented screens
  View& panels() { return *panels_; }  // what takes the keyboard's place
  View* hitTest(QPointF) const;        // nullptr: nothing there takes touches
  Stage& stage() { return *stage_; }
  TouchRouter& touches() { return *touches_; }
  KeyFocus& keys() { return *keys_; }

  enum class StatusStyle { Dark, Light };
  void setStatusBand(bool shown, StatusStyle = StatusStyle::Dark);
  View& statusBandView() { return *status_; }  // messages in the band slide over it

  bool key(const QKeyEvent&);  // one that nothing being typed into has used
  void endEditing();
  View* firstResponder() const;
  double keyboardHeight() const;  // of the panel that takes its place; 0 with a real keyboard
  /// Returns a token; the callback stops when that is dropped.
  [[nodiscard]] std::shared_ptr<void> onKeyboard(std::function<void(double height, double seconds)>);
  /// Told by what types as it begins (with the panel that takes the keyboard's place, if any) and as it ends.
  /// Slides the panel in at the bottom, above the screens and below the overlay, and tells the listeners.
  void setFirstResponder(std::shared_ptr<View>, std::shared_ptr<View> panel = {});

  QImage picture();  // one frame, drawn now
  double ratio() const;

 protected:
  bool event(QEvent*) override;

 private:
  std::array<std::shared_ptr<View>, 5> layers() const;
  void tellKeyboard();

  std::unique_ptr<Stage> stage_;
  std::unique_ptr<TouchRouter> touches_;
  std::unique_ptr<KeyFocus> keys_;
  std::shared_ptr<View> content_, modals_, panels_, overlay_, status_;
  std::shared_ptr<Screen> root_;
  struct Keyboard;
  std::unique_ptr<Keyboard> keyboard_;
};

/// Called soon after the window has first shown something, or soon if there is none.
void onceShown(std::function<void()>);

}  // namespace kit
