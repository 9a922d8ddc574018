#include "kit/image_view.h"
#include "kit/label.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "shell/open.h"

namespace shell {
namespace {

constexpr double resultStays = 1;  // seconds

/// Lies over the clock and the battery.
struct ResultStrip : kit::View {
  ResultStrip() : View({0, 0, kit::screenWidth, kit::statusBand}) {
    setBackground(Qt::black);
    signLabel->setAlignment(Qt::AlignCenter);
    sendSF->setFit(kit::ImageView::Fit::Center);
  }

  const std::shared_ptr<kit::Label> signLabel = add<kit::Label>(bounds(), "", kit::font(13), Qt::white);
  const std::shared_ptr<kit::ImageView> sendSF = add<kit::ImageView>(QRectF(0, 0, 20, 20));
  kit::Delayed fade;
};

}  // namespace

void asynchronousOperationStatusBar(Strip state, const QString& text) {
  static std::weak_ptr<ResultStrip> shown;
  kit::Window* window = kit::Window::main();
  if (!window) return;
  auto strip = shown.lock();
  if (!strip) {
    strip = window->statusBandView().add<ResultStrip>();
    shown = strip;
  }
  strip->fade.cancel();
  strip->signLabel->setText(text);
  strip->sendSF->setHidden(state == Strip::Sending);
  if (state == Strip::Sending) return;
  const char* icon = state == Strip::Success ? "top-input-success.png" : "top_input_fail_new.png";
  strip->sendSF->setImage(kit::Picture::named(icon));
  strip->fade = kit::after(resultStays, [] {
    if (const auto strip = shown.lock()) strip->removeFromSuperview();
  });
}

}  // namespace shell
