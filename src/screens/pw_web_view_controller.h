#pragma once

#include <QUrl>

#include "screens/zr_controller.h"

namespace kit {
class Spinner;
class WebView;
}  // namespace kit

/// The in-app browser. `screens::openPage` opens it.
class PWWebViewController : public ZRController {
 public:
  explicit PWWebViewController(const QUrl& url) : url_(url) {}

 protected:
  void viewDidLoad() override;

 private:
  void buildToolbar();
  std::shared_ptr<kit::Button> barItem(double x, const QString& picture, std::function<void()> tapped);
  bool mayLoad(const QUrl&);
  void setLoading(bool);
  void failed();
  void showAvailableActions();
  void openOutside();

  QUrl url_;
  std::shared_ptr<kit::WebView> webView_;
  std::shared_ptr<kit::View> toolbar_;
  std::shared_ptr<kit::Button> backButton_, forwardButton_, reloadButton_;
  std::shared_ptr<kit::Spinner> loadingButton_;
  bool bolOut_ = false;  // a link of this page was handed on, which ends its load
};
