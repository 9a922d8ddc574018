#pragma once

#include <QUrl>

#include "kit/forward.h"
#include "kit/tasks.h"
#include "screens/zr_controller.h"

/// The in-app browser, for plain http pages. `screens::openPage` opens it.
class PWWebViewController : public ZRController {
 public:
  explicit PWWebViewController(const QUrl& url) : url_(url) {}

  /// Takes a link that isn't for a page of ours to where it belongs: the client's own to its screen, a secure page
  /// to the system. Anything else leaves the client only when the user has just tapped.
  static bool handOver(const QUrl&, bool isTapped);

 protected:
  void viewDidLoad() override;

 private:
  void buildPage();
  void buildToolbar();
  std::shared_ptr<kit::Button> addItem(int place, const QString& picture, std::function<void()> tapped);
  bool mayLoad(const QUrl&);
  void setLoading(bool);
  void loadFailed();
  void showAvailableActions();

  QUrl url_;
  std::shared_ptr<kit::WebView> webView_;
  std::shared_ptr<kit::View> toolbar_;
  std::shared_ptr<kit::Button> failed_;  // in place of a page that can't be had
  std::shared_ptr<kit::Button> backButton_, forwardButton_, reloadButton_;
  std::shared_ptr<kit::Spinner> loadingButton_;
  double lastTap_ = kit::now();  // which opened this screen
  bool bolOut_ = false;          // a link was handed over: failures are no news any more
};
