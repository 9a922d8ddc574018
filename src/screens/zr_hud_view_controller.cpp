#include "screens/zr_hud_view_controller.h"

#include <QKeyEvent>

#include "core/app_state.h"
#include "kit/window.h"
#include "screens/zr_controller.h"

namespace {

constexpr double top = 45;
constexpr double contentHeight(double screen) { return screen > kit::shortScreen ? 503 : 415; }

/// Holds all touches and keys but those that leave the page: nobody has to wait for a silent server.
struct Veil : kit::View {
  using View::View;

  View* hitTest(QPointF at) override {
    const auto page = phoneWindow()->topScreen();
    const View* back = page ? page->view()->viewWithTag(ZRController::backTag) : nullptr;
    return back && back->convertTo(nullptr, back->bounds()).contains(at) ? nullptr : View::hitTest(at);
  }
  bool key(const QKeyEvent& event) override {
    if (event.key() != Qt::Key_Escape && event.key() != Qt::Key_Back) return false;
    if (const auto page = phoneWindow()->topScreen()) page->goBack();
    return true;
  }
};

}  // namespace

ZRHudViewController::ZRHudViewController()
    : View({0, top, kit::screenWidth, contentHeight(ZRAppState::getScreenHeight())}) {
  setTouchable(false);
  const QPointF middle = bounds().center() - QPointF(0, top);
  auto card = add<View>(QRectF(middle.x() - 70, middle.y() - 42, 140, 84));
  card->setBackground(kit::rgb(0, 0.75));
  card->setCornerRadius(8);
  spinner_ = card->add<kit::Spinner>(QPointF(70, 30), 24, Qt::white);
  textLabel_ = card->add<kit::Label>(QRectF(10, 52, 120, 20), QString(), kit::font(12), Qt::white);
  textLabel_->setAlignment(Qt::AlignHCenter);
}

ZRHudViewController::~ZRHudViewController() { unblock(); }

void ZRHudViewController::presentHUD(const QString& text, kit::View& over) {
  textLabel_->setText(text);
  spinner_->start();
  over.addSubview(shared_from_this());
}

void ZRHudViewController::killHUD() {
  const auto self = shared_from_this();
  spinner_->stop();
  removeFromSuperview();
  unblock();
}

void ZRHudViewController::didMoveToWindow() {
  unblock();
  if (!needBlock || !phoneWindow()) return;
  kit::View& all = phoneWindow()->overlay();
  blockView_ = all.add<Veil>(all.bounds());
}

void ZRHudViewController::unblock() {
  if (auto block = std::exchange(blockView_, nullptr)) block->removeFromSuperview();
}
