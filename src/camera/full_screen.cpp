#include "camera/full_screen.h"

#include <QKeyEvent>

#include "camera/dressing.h"
#include "core/app_state.h"
#include "kit/text_table.h"
#include "shell/open.h"

namespace camera {

static int pages = 0;

/// Presses a button by a key, while it can be pressed at all.
class Key : public kit::View {
 public:
  Key(int key, std::weak_ptr<kit::Control> pressed) : key_(key), pressed_(std::move(pressed)) {}
  bool key(const QKeyEvent& event) override {
    const auto pressed = pressed_.lock();
    if (event.key() != key_ || event.modifiers() || event.isAutoRepeat() || !pressed || !pressed->isTouchable())
      return false;
    pressed->on_tap();
    return true;
  }

 private:
  const int key_;
  const std::weak_ptr<kit::Control> pressed_;
};

FullScreen::FullScreen() { appState().bolInCamera = ++pages > 0; }
FullScreen::~FullScreen() { appState().bolInCamera = --pages > 0; }

QRectF FullScreen::picturePlace() {
  const double side = std::min(kit::screenWidth, view()->height() - bar - Dressing::height - foot);
  return {(kit::screenWidth - side) / 2, bar, side, side};
}

void FullScreen::pressBy(int key, const std::shared_ptr<kit::Control>& button) {
  view()->insertSubview(kit::make<Key>(key, button), 0);  // whatever lies above it may want the key itself
}

std::shared_ptr<kit::Button> FullScreen::addButton(QRectF place, const char* picture, int key,
                                                   std::function<void()> tapped) {
  const auto button = view()->add<kit::Button>(place, std::move(tapped));
  button->setImage(kit::Picture::named(picture));
  pressBy(key, button);
  return button;
}

std::shared_ptr<kit::Label> FullScreen::addTitle(const QString& tag) {
  const auto title = view()->add<kit::Label>(QRectF(90, 0, kit::screenWidth - 180, bar), QString(), kit::font(15));
  title->setAlignment(Qt::AlignCenter);
  if (!tag.isEmpty()) title->setText('#' + tag + '#');
  return title;
}

std::shared_ptr<kit::Button> FullScreen::addNextButton() {
  const auto next = view()->add<kit::Button>(QRectF(kit::screenWidth - 70, 0, 60, bar), [this] { rightClick(); });
  next->setTitle(kit::localized("TKN_EDIT_NEXT"));
  next->setTitleColor(kit::look::accent);
  next->setFont(kit::font(18));
  next->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  next->takesReturn = true;
  return next;
}

void FullScreen::viewDidLoad() {
  SetVersion7BgColor();
  createView({0, 0, kit::screenWidth, bar}, kit::look::card, *view());
}

void FullScreen::viewWillAppear(bool animated) {
  ZRController::viewWillAppear(animated);
  shell::goAndOutCamera(true);
  appState().bolRotate = appState().bolTiaose = appState().bolBlur = false;  // nothing is edited yet
}

void FullScreen::viewWillDisappear(bool animated) {
  ZRController::viewWillDisappear(animated);
  shell::goAndOutCamera(false);
}

}  // namespace camera
