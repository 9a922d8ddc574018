#include "screens/zr_alert_view.h"

#include <QKeyEvent>

#include "core/app_state.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/tasks.h"
#include "kit/text_layout.h"
#include "kit/window.h"

ZRAlertView::ZRAlertView(const QString& title, const QString& message, const QString& cancel, const QString& ok)
    : CustomAlertView(title, message, {cancel, ok}) {}

ZRAlertView::ZRAlertView(const QString& title, const QString& message, double showTime)
    : CustomAlertView(title, message, {}), showTime_(showTime) {}

void ZRAlertView::show() {
  CustomAlertView::show();
  if (showTime_ > 0) kit::after(showTime_, kit::guard(this, [this] { dismiss(0); }));
}

ZRAlertView_X::ZRAlertView_X(const QString& text) : View({0, 0, kit::screenWidth, ZRAppState::getScreenHeight()}) {
  add<kit::ImageView>(bounds(), kit::Picture::named("alertViewBack.png").stretchable(10, 10));
  if (text.isNull()) return;
  const double band = height() > kit::shortScreen ? 61 : 39;  // where the picture in the camera begins
  const double high = kit::textSize(text, kit::font(16), {200, 2000}).height();
  const QRectF card(50, band + (kit::screenWidth - (high + 20)) / 2, 220, high + 20);
  add<kit::ImageView>(card, kit::Picture::named("pop-up-bg.png").stretchable(10, 10));
  auto label = add<kit::Label>(card.adjusted(10, 10, -10, -10), text, kit::font(16), Qt::white);
  label->setLines(0);
  label->setAlignment(Qt::AlignHCenter);
  auto close = add<kit::Button>(QRectF(0, 0, 25, 25), [this] { removeFromSuperview(); });
  close->setCenter(card.topRight());
  close->setBackgroundImage(kit::Picture::named("alertView_x.png"));
}

bool ZRAlertView_X::key(const QKeyEvent& event) {
  const bool closes = event.key() == Qt::Key_Escape || event.key() == Qt::Key_Back;
  if (closes) removeFromSuperview();
  return closes;
}

void ZRAlertView_X::showInView() {
  if (kit::Window* window = kit::Window::main()) window->overlay().addSubview(shared_from_this());
}
