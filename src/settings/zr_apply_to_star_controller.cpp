#include "settings/zr_apply_to_star_controller.h"

#include "core/session_info.h"
#include "kit/text_table.h"
#include "kit/web_view.h"
#include "protocol/properties.h"
#include "screens/try_again.h"

void ZRApplyToStarController::viewDidLoad() {
  SetVersion7BgColor();
  webView_ = view()->add<kit::WebView>(belowBar());
  webView_->on_finish = webView_->on_stop = [this] { removeHUD(); };
  webView_->on_fail = [this](const QString&) {
    removeHUD();
    webView_->setHidden(true);
    screens::offerToTryAgain(*this, {}, [this] { load(); });
  };
  initBasicTitle(kit::localized("TKN_APPLY_STAR"));
  initLeftButton();
  load();
}

void ZRApplyToStarController::load() {
  webView_->setHidden(false);
  webView_->load(Properties::getApplyStarUrl().replace("%@", session().userID()));
  addHUDWithoutBlock();
}
