#include "profile/large_avatar.h"

#include <QKeyEvent>

#include "kit/animation.h"
#include "profile/user_summary.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

namespace {

class LargeAvatar : public kit::View {
 public:
  LargeAvatar(QRectF frame, const UserSummary& user) : View(frame) {
    setBackground(kit::rgb(0, 0.9));
    small_ = add<GImageView>(QRectF(145, 95, 30, 30));
    small_->loadImage(user.text("thumbnail_url"), kit::Picture::named("default_head.png"));
    large_ = add<GImageView>(small_->frame());
    large_->isOrActiveView = true;
    const double side = width();
    const QRectF place(0, (height() - side) / 2, side, side);
    kit::animate(0.2, 0, kit::Curve::Linear, [this, place] {
      small_->setFrame(place);
      large_->setFrame(place);
    });
    large_->loadImage(user.text("original_thumbnail_url"));
    screens::buildBlankBtn(*this, [this] { removeFromSuperview(); });
  }

  bool key(const QKeyEvent& event) override {
    if (event.key() == Qt::Key_Escape) removeFromSuperview();
    return true;
  }

 private:
  std::shared_ptr<GImageView> small_, large_;
};

}  // namespace

void showLargeAvatar(kit::View& page, const UserSummary& user) { page.add<LargeAvatar>(page.bounds(), user); }
