#pragma once

#include <QUrl>

#include "kit/view.h"

namespace kit {

/// A web page in a view. The engine is loaded when the first page is.
class WebView : public View {
 public:
  explicit WebView(QRectF frame = {});
  ~WebView() override;

  std::function<bool(const QUrl&)> may_load;        // asked before each page, redirects included; unset: yes
  std::function<void()> on_start, on_finish;
  std::function<void(const QString& reason)> on_fail;   // not for loads that were stopped or refused

  void load(const QUrl&);
  void loadHtml(const QString&, const QUrl& base = {});
  void reload();
  void stop();
  void back();
  void forward();
  bool canGoBack() const;
  bool canGoForward() const;
  bool isLoading() const;
  QUrl url() const;
  QString title() const;
  void setTopInset(double);
  void run(const QString& script, std::function<void(const QVariant&)> then = {});

 protected:
  void geometryChange(const QRectF& now, const QRectF& before) override;

 private:
  struct Page;
  std::shared_ptr<Page> page_;
};

}  // namespace kit
