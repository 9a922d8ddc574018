#include "kit/window.h"

#include <QKeyEvent>
#include <algorithm>

#include "kit/animator.h"
#include "kit/key_focus.h"
#include "kit/stage.h"
#include "kit/status_band.h"
#include "kit/tasks.h"
#include "kit/touch_router.h"

namespace kit {
namespace {

constexpr double keyboardTime = 0.27;

Window* firstWindow = nullptr;

}  // namespace

struct Window::Keyboard {
  using Listener = std::function<void(double, double)>;
  std::weak_ptr<View> typing;
  std::shared_ptr<View> panel;
  std::vector<std::weak_ptr<Listener>> listeners;
  bool shown = false;
};

Window::Window(double height)
    : stage_(std::make_unique<Stage>()),
      touches_(std::make_unique<TouchRouter>(*this)),
      keys_(std::make_unique<KeyFocus>(*this)),
      keyboard_(std::make_unique<Keyboard>()) {
  if (!firstWindow) firstWindow = this;
  setMinimumSize(QSize(int(screenWidth), int(height)));
  setMaximumSize(minimumSize());
  resize(minimumSize());
  setColor(Qt::black);
  stage_->setParentItem(contentItem());
  const QRectF whole(0, 0, screenWidth, height);
  for (auto* layer : {&content_, &modals_, &panels_, &overlay_}) *layer = make<View>(whole);
  status_ = make<StatusBand>();
  for (const auto& layer : layers()) layer->setParentItem(contentItem());
  connect(this, &QWindow::screenChanged, this, [this] {
    for (const auto& layer : layers()) layer->redrawAll();  // it may have finer pixels
  });
  // With a display that waits for each frame, movements go by the frames; else by the clock alone.
  if (rendererInterface()->graphicsApi() != QSGRendererInterface::Software)
    connect(this, &QQuickWindow::afterAnimating, this, [this] {
      if (!Animator::get().isRunning()) return;
      Animator::get().step();
      update();
    });
}

Window::~Window() {
  keys_->hide();
  touches_->cancel();
  for (const auto& layer : layers()) layer->setParentItem(nullptr);
  root_.reset();
  if (firstWindow == this) firstWindow = nullptr;
}

/// From the bottom up.
std::array<std::shared_ptr<View>, 5> Window::layers() const {
  return {content_, modals_, panels_, status_, overlay_};
}

Window* Window::main() { return firstWindow; }

void Window::setRoot(std::shared_ptr<Screen> root) {
  if (root == root_) return;
  if (root_) {
    if (root_->presented()) root_->dismiss(false);
    root_->appear(false, false, false);
    root_->view()->removeFromSuperview();
    root_->appear(false, false, true);
  }
  root_ = std::move(root);
  if (!root_) return;
  const std::shared_ptr<Screen> now = root_;
  now->managed_ = true;
  now->view()->setFrame(content_->bounds());
  content_->addSubview(now->view());
  now->appear(true, false, false);
  now->appear(true, false, true);
}

std::shared_ptr<Screen> Window::topScreen() const {
  std::shared_ptr<Screen> top = root_;
  while (top && top->presented()) top = top->presented()->shared_from_this();
  while (top && top->front()) top = top->front();
  return top;
}

View* Window::hitTest(QPointF at) const {
  const auto all = layers();
  for (auto layer = all.rbegin(); layer != all.rend(); ++layer) {
    View* hit = (*layer)->hitTest(at - (*layer)->frame().topLeft());
    if (hit && (hit != layer->get() || *layer == status_)) return hit;
  }
  return nullptr;
}

void Window::setStatusBand(bool shown, StatusStyle style) {
  status_->setHidden(!shown);
  static_cast<StatusBand&>(*status_).setColor(style == StatusStyle::Light ? Qt::white : Qt::black);
}

// Typing

View* Window::firstResponder() const { return keyboard_->typing.lock().get(); }

void Window::endEditing() {
  if (const auto typing = keyboard_->typing.lock()) typing->resignFirstResponder();
}

void Window::setFirstResponder(std::shared_ptr<View> typing, std::shared_ptr<View> panel) {
  keyboard_->typing = typing;
  if (typing) {
    keyboard_->shown = true;
    if (panel != keyboard_->panel) {
      if (keyboard_->panel) keyboard_->panel->removeFromSuperview();
      keyboard_->panel = panel;
      if (panel) {
        panel->setFrame({0, panels_->height(), panels_->width(), panel->height()});
        panels_->addSubview(panel);
      }
    }
    return tellKeyboard();
  }
  // From one field to the next the keyboard stays where it is.
  onMain([this, alive = std::weak_ptr(status_)] {
    if (alive.expired() || !keyboard_->typing.expired() || !std::exchange(keyboard_->shown, false)) return;
    tellKeyboard();
  });
}

double Window::keyboardHeight() const {
  return keyboard_->shown && keyboard_->panel ? keyboard_->panel->height() : 0;
}

void Window::tellKeyboard() {
  const double height = keyboardHeight();
  if (const std::shared_ptr<View> panel = keyboard_->panel) {
    const bool shown = keyboard_->shown;
    if (!shown) keyboard_->panel.reset();
    animate(
        keyboardTime,
        [&] {
          panel->setFrame({0, panels_->height() - height, panel->width(), panel->height()});
        },
        [this, panel, shown, alive = std::weak_ptr(status_)](bool) {
          if (!shown && !alive.expired() && keyboard_->panel != panel) panel->removeFromSuperview();
        });
  }
  std::erase_if(keyboard_->listeners, [](const auto& one) { return one.expired(); });
  const auto listeners = keyboard_->listeners;
  for (const auto& each : listeners)
    if (const auto listener = each.lock()) (*listener)(height, keyboardTime);
}

std::shared_ptr<void> Window::onKeyboard(std::function<void(double, double)> told) {
  auto listener = std::make_shared<Keyboard::Listener>(std::move(told));
  keyboard_->listeners.push_back(listener);
  return listener;
}

// Events

bool Window::event(QEvent* event) {
  if (keys_ && (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin)) keys_->hide();
  if (touches_ && touches_->event(*event)) return true;
  if (event->type() != QEvent::KeyPress) return QQuickWindow::event(event);
  const auto& pressed = static_cast<QKeyEvent&>(*event);
  if (pressed.key() == Qt::Key_Escape &&
      !pressed.text().isEmpty()) {  // a field of a web page would keep it as typed
    QKeyEvent bare(pressed.type(), pressed.key(), pressed.modifiers());
    const bool isTaken = Window::event(&bare);
    event->setAccepted(isTaken);
    return isTaken;
  }
  event->ignore();
  QQuickWindow::event(event);
  if (!event->isAccepted() && key(static_cast<QKeyEvent&>(*event))) event->accept();
  return event->isAccepted();
}

namespace {

bool offerKey(View& view, const QKeyEvent& event) {
  if (view.isHidden() || !view.isTouchable()) return false;
  const auto subviews = view.subviews();
  for (auto at = subviews.rbegin(); at != subviews.rend(); ++at)
    if (offerKey(**at, event)) return true;
  return view.key(event);
}

}  // namespace

bool Window::key(const QKeyEvent& event) {
  if (keys_->offer(event)) return true;
  const QPointF middle = content_->bounds().center();
  const auto all = layers();
  for (auto layer = all.rbegin(); layer != all.rend(); ++layer) {
    if (offerKey(**layer, event)) return true;
    // What keeps touches from the layers below keeps keys from them too.
    View* hit = (*layer)->hitTest(middle);
    if (*layer == overlay_ && hit && hit != overlay_.get()) return false;
  }
  if (keys_->key(event)) return true;
  if (event.key() != Qt::Key_Escape && event.key() != Qt::Key_Back) return false;
  if (firstResponder())
    endEditing();
  else if (const std::shared_ptr<Screen> top = topScreen())
    top->goBack();
  return true;
}

QImage Window::picture() {
  if (!isVisible()) show();
  stage_->run();
  return grabWindow();
}

double Window::ratio() const { return effectiveDevicePixelRatio(); }

void onceShown(std::function<void()> then) {
  Window* window = Window::main();
  if (!window) return onMain(std::move(then));
  QObject::connect(window, &QQuickWindow::frameSwapped, window, std::move(then),
                   Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
}

}  // namespace kit
