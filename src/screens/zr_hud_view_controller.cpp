#include "screens/zr_hud_view_controller.h"

#include "core/app_state.h"
#include "kit/window.h"

namespace {

constexpr double top = 45;
constexpr double contentHeight(double screen) { return screen > kit::shortScreen ? 503 : 415; }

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
  blockView_ = all.add<View>(all.bounds());
}

void ZRHudViewController::unblock() {
  if (auto block = std::exchange(blockView_, nullptr)) block->removeFromSuperview();
}
