#include "core/account.h"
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

static std::weak_ptr<ResultStrip> shown;
static int underWay = 0;

static void takeAway() {
  if (const auto strip = shown.lock()) strip->removeFromSuperview();
}

void asynchronousOperationStatusBar(Strip state, const QString& text) {
  [[maybe_unused]] static const bool once = [] {
    account::onChange([] {
      underWay = 0;  // how the last user's sends go is nobody's business any more
      takeAway();
    });
    return true;
  }();
  underWay = std::max(0, underWay + (state == Strip::Sending ? 1 : -1));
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
  if (underWay == 0) strip->fade = kit::after(resultStays, takeAway);
}

}  // namespace shell
