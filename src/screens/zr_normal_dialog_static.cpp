#include "screens/zr_normal_dialog_static.h"

#include <QKeyEvent>

#include "core/app_state.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/window.h"

namespace {

constexpr double seconds = 2;
constexpr double margin = 20, column = 150;

}  // namespace

ZRNormalDialogStatic::ZRNormalDialogStatic() : View({0, 0, kit::screenWidth, ZRAppState::getScreenHeight()}) {
  card_ = add<View>(QRectF(65, 145, column + 2 * margin, 0));
  background_ = card_->add<kit::ImageView>(QRectF(), kit::Picture::named("pop-up-bg.png").stretchable(20, 20));
  background_->setAlpha(0.6);
  titlab_ = card_->add<kit::Label>(QRectF(), QString(), kit::font(16), Qt::white);
  titlab_->setLines(0);
  titlab_->setAlignment(Qt::AlignHCenter);
  tapArea_ = card_->add<kit::Button>(QRectF(), [this] { setHidden(true); });
}

void ZRNormalDialogStatic::show(const QString& text) {
  const double height = kit::textSize(text, titlab_->labelFont(), {column, 2000}).height();
  card_->setFrame({65, 145, column + 2 * margin, height + 2 * margin});
  background_->setFrame(card_->bounds());
  tapArea_->setFrame(card_->bounds());
  titlab_->setFrame({margin, margin, column, height});
  titlab_->setText(text);

  kit::Window* window = kit::Window::main();
  if (!window) return;
  window->endEditing();
  window->overlay().addSubview(shared_from_this());
  setHidden(false);
  fade_.cancel();
  fade_ = kit::after(seconds, kit::guard(this, [this] { setHidden(true); }));
}

kit::View* ZRNormalDialogStatic::hitTest(QPointF point) {
  View* hit = View::hitTest(point);
  return hit == this ? nullptr : hit;
}

bool ZRNormalDialogStatic::key(const QKeyEvent& event) {
  if (event.key() != Qt::Key_Escape && event.key() != Qt::Key_Back) return false;
  setHidden(true);
  return true;
}
