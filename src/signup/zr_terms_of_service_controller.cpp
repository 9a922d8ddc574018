#include "signup/zr_terms_of_service_controller.h"

#include "kit/text_table.h"
#include "kit/web_view.h"
#include "resources/embedded.h"

void ZRTermsOfServiceController::viewDidLoad() {
  SetVersion7BgColor();
  displayText_ = view()->add<kit::WebView>(belowBar());
  initBasicTitle(kit::localized("TKN_README_TITLE"));
  initLeftButton();

  const QUrl url(useThisURL_);
  if (url.scheme() != "http" && url.scheme() != "https") return showOwn();
  displayText_->on_finish = [this] { removeHUD(); };
  displayText_->on_fail = [this](const QString&) {
    removeHUD();
    showOwn();
  };
  addHUDWithoutBlock();
  displayText_->load(url);
}

void ZRTermsOfServiceController::showOwn() {
  displayText_->on_fail = nullptr;
  const char* page = kit::isEnglish() ? "terms/en.html" : "terms/zh-Hans.html";
  displayText_->loadHtml(QString::fromUtf8(resources::embedded::read(page)));
}
