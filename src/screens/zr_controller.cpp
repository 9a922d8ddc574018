#include "screens/zr_controller.h"

#include "core/session_info.h"
#include "kit/device.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/touch_router.h"
#include "kit/window.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/page_cache.h"

namespace {

struct Load {
  Reply reply;
  bool fromWeb = true;
};

bool saysYes(const QJsonObject& request, const char* key) { return reply::text(request, key) == "yes"; }

/// Where the content comes from, and whether it is kept: on a worker, where it may outlast who asked.
Load load(const std::function<Reply()>& ask, const QJsonObject& request, int asked) {
  const QString name = reply::text(request, "saveid");
  const auto page = name.isNull() ? std::nullopt : page_cache::read(name);
  const bool refresh = saysYes(request, "refresh"), append = saysYes(request, "append");
  if (page && !refresh && !append) return {{true, *page}, false};

  const Reply reply = ask ? ask() : Reply();
  if (!name.isNull() && !append && reply.ok()) page_cache::write(name, reply.json, asked);
  if (page && refresh && !reply.ok()) return {};  // what is shown is better than a failure
  return {reply};
}

}  // namespace

ZRController::ZRController() { page_cache::forgetWithUser(); }

ZRController::~ZRController() {
  if (auto overlay = hudVC_.lock()) overlay->killHUD();
}

void ZRController::getContent(const QJsonObject& request) {
  screens::work(
      *this,
      [ask = getDataFromWeb(request), request, asked = account::generation()] {
        return load(ask, request, asked);
      },
      [this, request](const Load& loaded) {
        isDataFromWeb = loaded.fromWeb;
        if (dataLoadFinished(loaded.reply, request)) freshView(request);
      });
}

void ZRController::onceLetGo(std::function<void()> show) {
  auto run = kit::guard(this, std::move(show));
  kit::Window* window = view()->phoneWindow();
  window ? window->touches().onceLetGo(run) : run();
}

ZRController::Job ZRController::getDataFromWeb(const QJsonObject&) { return {}; }
bool ZRController::dataLoadFinished(const Reply&, const QJsonObject&) { return false; }
void ZRController::freshView(const QJsonObject&) {}

void ZRController::addHUD() { showHUD(true); }
void ZRController::addHUDWithoutBlock() { showHUD(false); }

void ZRController::showHUD(bool block) {
  kit::onMain([who = std::weak_ptr(weak_from_this()), this, block] {
    const auto held = who.lock();
    if (!held || !hudVC_.expired()) return;
    auto overlay = kit::make<ZRHudViewController>();
    overlay->needBlock = block;
    overlay->presentHUD(kit::localized("TKN_LANDING_PROCESSING"), *view());
    hudVC_ = overlay;
  });
}

void ZRController::removeHUD() {
  kit::onMain([who = std::weak_ptr(weak_from_this()), this] {
    const auto held = who.lock();
    const auto overlay = held ? hudVC_.lock() : nullptr;
    if (overlay) overlay->killHUD();
  });
}

void ZRController::back() { Screen::goBack(); }

void ZRController::viewWillAppear(bool animated) {
  if (!std::exchange(tracked_, true)) session().addAppearArray(className());
  Screen::viewWillAppear(animated);
}

void ZRController::viewDidDisappear(bool animated) {
  Screen::viewDidDisappear(animated);
  if (tracked_ && className() != "StructViewController") session().addDisArray(className());
}
