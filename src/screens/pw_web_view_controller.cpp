#include "screens/pw_web_view_controller.h"

#include "kit/controls.h"
#include "kit/gesture.h"
#include "kit/outside.h"
#include "kit/text_table.h"
#include "kit/web_view.h"
#include "screens/above.h"
#include "screens/empty_state.h"
#include "screens/open.h"
#include "screens/questions.h"

namespace {

constexpr double toolbarHeight = 44;
constexpr double tapLasts = 1;  // seconds in which a page may follow a tap up

}  // namespace

bool PWWebViewController::handOver(const QUrl& url, bool isTapped) {
  const QString scheme = url.scheme();
  if (scheme.isEmpty() || scheme == "http" || scheme == "about") return false;
  if (scheme == "quarvovellic")
    screens::above.followLink(url.toString(QUrl::FullyEncoded));
  else if (scheme == "https" || isTapped)
    kit::outside::open(url);
  return true;
}

void PWWebViewController::viewDidLoad() {
  view()->setBackground(Qt::white);
  buildPage();
  buildToolbar();
  createView({0, 0, kit::screenWidth, barBottom}, Qt::white, *view());
  createView({0, barBottom - 1, kit::screenWidth, 1}, kit::look::hairline, *view());
  initLeftButton();
  webView_->load(url_);
}

void PWWebViewController::buildPage() {
  webView_ = view()->add<kit::WebView>(belowBar().adjusted(0, 0, 0, -toolbarHeight));
  webView_->may_load = [this](const QUrl& url) { return mayLoad(url); };
  webView_->on_start = [this] { setLoading(true); };
  webView_->on_finish = [this] { setLoading(false); };
  webView_->on_stop = [this] { setLoading(webView_->isLoading()); };
  webView_->on_fail = [this](const QString&) { loadFailed(); };
  auto tap = std::make_shared<kit::TapGesture>([this] { lastTap_ = kit::now(); });
  tap->cancelsTouches = false;
  tap->together = true;
  webView_->addGesture(tap);
}

void PWWebViewController::buildToolbar() {
  const QRectF page = view()->bounds();
  toolbar_ = createView({0, page.height() - toolbarHeight, page.width(), toolbarHeight}, kit::look::text, *view());
  addItem(0, "web_actions.png", [this] { showAvailableActions(); });
  backButton_ = addItem(1, "PWWebViewControllerArrowLeft.png", [this] { webView_->back(); });
  forwardButton_ = addItem(2, "PWWebViewControllerArrowRight.png", [this] { webView_->forward(); });
  reloadButton_ = addItem(3, "web_reload.png", [this] { webView_->reload(); });
  loadingButton_ = toolbar_->add<kit::Spinner>(reloadButton_->center(), 20, Qt::white);
  setLoading(false);
}

std::shared_ptr<kit::Button> PWWebViewController::addItem(int place, const QString& picture,
                                                          std::function<void()> tapped) {
  constexpr double wide = 60;
  const double x = 5 + place * (kit::screenWidth - 10 - wide) / 3;
  auto item = toolbar_->add<kit::Button>(QRectF(x, 0, wide, toolbarHeight), std::move(tapped));
  item->setImage(kit::Picture::named(picture));
  return item;
}

bool PWWebViewController::mayLoad(const QUrl& url) {
  const bool isTapped = kit::now() - lastTap_ < tapLasts;
  if (!handOver(url, isTapped)) return true;
  bolOut_ = true;
  return false;
}

void PWWebViewController::setLoading(bool loading) {
  if (loading && failed_) std::exchange(failed_, nullptr)->removeFromSuperview();
  title = loading ? kit::localized("TKN_LANDING_PROCESSING") : webView_->title();
  reloadButton_->setHidden(loading);
  loading ? loadingButton_->start() : loadingButton_->stop();
  backButton_->setEnabled(webView_->canGoBack());
  forwardButton_->setEnabled(webView_->canGoForward());
}

void PWWebViewController::loadFailed() {
  setLoading(false);
  title = kit::localized("TKN_FAILTOOPENWEBPAGE");
  if (bolOut_) return;
  failed_ = view()->add<kit::Button>(webView_->frame(), [this] { webView_->reload(); });
  failed_->setBackground(Qt::white);
  const QString text = title + '\n' + kit::localized("TKN_TAP_TO_TRY_AGAIN");
  failed_->addSubview(screens::makeEmptyState("list_failed", text, failed_->height() / 2 - 110));
}

void PWWebViewController::showAvailableActions() {
  const QUrl url = webView_->url().isEmpty() ? url_ : webView_->url();
  screens::choose(url.toString(), {{kit::localized("TKN_OPENSAFARI"), [url] {
                                      if (!kit::outside::open(url))
                                        screens::showToast(kit::localized("TKN_INVALIDLINK"));
                                    }}});
}
