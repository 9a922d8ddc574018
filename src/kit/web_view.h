#pragma once

#include <QUrl>

#include "kit/view.h"

namespace kit {

/// A web page in a view. The engine is loaded when the first page is; without one, every page fails. For it, the
/// program sets Qt::AA_ShareOpenGLContexts before its application object is made.
class WebView : public View {
 public:
  explicit WebView(QRectF frame = {});
  ~WebView() override;

  /// Asked before each page, redirects included, but not before its frames; unset: yes. Only http and https are
  /// ever shown, but it is asked about other addresses too, such as those of our own scheme.
  std::function<bool(const QUrl&)> may_load;
  std::function<void()> on_start, on_finish;
  std::function<void(const QString& why)> on_fail;
  std::function<void()> on_stop;  // a load was refused, stopped or overtaken by another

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
  void setTopInset(double);  // room for a bar over the page
  void run(const QString& script, std::function<void(const QVariant&)> then = {});

  bool takesNativeInput() const override { return page_ != nullptr; }

 protected:
  void geometryChange(const QRectF& now, const QRectF& before) override;
  void keyPressEvent(QKeyEvent*) override;  // what the page had no use for, some time later

 private:
  struct Page;
  Page* page();  // made when first needed; nullptr: there is no engine
  bool allows(const QUrl&);
  void hear(const QVariantList& news);
  void answer(const QVariantList&);
  void place();
  std::shared_ptr<Page> page_;
  double topInset_ = 0;
};

}  // namespace kit
