#include "kit/web_view.h"

#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQmlPropertyMap>
#include <QRegularExpression>
#include <map>

#include "kit/device.h"
#include "kit/tasks.h"
#include "kit/window.h"

namespace kit {
namespace {

// The page talks through a map whose members it sets: what it sets is heard here at once, and answered in
// `allowed`.
constexpr const char* pageSource = R"(
  import QtQuick
  import QtWebEngine
  WebEngineView {
    property var told
    property string language
    Component.onCompleted: profile.httpAcceptLanguage = language
    settings.errorPageEnabled: false
    onNavigationRequested: request => {
      told[request.isMainFrame ? "asked" : "framed"] = request.url
      if (!told.allowed) request.reject()
    }
    onLoadingChanged: news => told.loading = [news.status, news.errorCode, news.errorString, news.url]
    onNewWindowRequested: request => url = request.requestedUrl
    onContextMenuRequested: request => request.accepted = true
    function ask(script, number) { runJavaScript(script, answer => told.answer = [number, answer]) }
  })";

QQmlComponent& component() {
  static auto* engine = new QQmlEngine(qApp);
  static auto* component = [] {
    auto* made = new QQmlComponent(engine, engine);
    made->setData(pageSource, {});
    return made;
  }();
  return *component;
}

enum Status { Started, Stopped, Succeeded, Failed };
constexpr int aborted = -3;  // by another load, or because it was refused

bool isShown(const QUrl& url) {
  return url.scheme() == "http" || url.scheme() == "https" || url.scheme() == "data" || url.scheme() == "about";
}

/// The engine words its reasons as HTML.
QString plain(QString why) { return why.remove(QRegularExpression("<[^>]*>")).simplified(); }

}  // namespace

struct WebView::Page {
  QQmlPropertyMap told;
  std::unique_ptr<QQuickItem> item;
  std::map<int, std::function<void(const QVariant&)>> questions;
  int asked = 0;
  QUrl elsewhere;  // the last address asked about that is no page

  QVariant get(const char* property) const { return item->property(property); }
  template <class... Values>
  void call(const char* method, const Values&... values) {
    QMetaObject::invokeMethod(item.get(), method,
                              QGenericArgument(QMetaType::fromType<Values>().name(), &values)...);
  }
};

WebView::WebView(QRectF frame) : View(frame) { setClipsToBounds(true); }

WebView::~WebView() {
  if (!page_) return;
  page_->told.disconnect();
  page_->item->setParentItem(nullptr);
  onMain([last = std::move(page_)] {});  // it may be the one that is talking
}

WebView::Page* WebView::page() {
  if (page_) return page_.get();
  auto page = std::make_shared<Page>();
  for (const char* name : {"asked", "framed", "allowed", "loading", "answer"}) page->told.insert(name, {});
  page->item.reset(qobject_cast<QQuickItem*>(component().createWithInitialProperties(
      {{"told", QVariant::fromValue<QObject*>(&page->told)}, {"language", device().language}})));
  if (!page->item) {
    qWarning("No web pages: %s", qPrintable(component().errorString().trimmed()));
    onMain([weak = weak_from_this()] {
      const auto view = std::static_pointer_cast<WebView>(weak.lock());
      if (view && view->on_fail) view->on_fail("this computer has no web engine");
    });
    return nullptr;
  }
  QQmlEngine::setObjectOwnership(page->item.get(), QQmlEngine::CppOwnership);
  connect(&page->told, &QQmlPropertyMap::valueChanged, [this](const QString& name, const QVariant& value) {
    const auto held = page_;
    if (name == "asked") held->told.insert("allowed", allows(value.toUrl()));
    if (name == "framed") held->told.insert("allowed", isShown(value.toUrl()));
    if (name == "loading") hear(value.toList());
    if (name == "answer") answer(value.toList());
  });
  page->item->setParentItem(this);
  page_ = page;
  place();
  return page_.get();
}

bool WebView::allows(const QUrl& url) {
  if (url.scheme() == "data") return true;  // our own, from loadHtml()
  if (!isShown(url)) page_->elsewhere = url;
  const auto ask = may_load;  // whoever is asked or told may let go of this view
  return (!ask || ask(url)) && isShown(url);
}

void WebView::hear(const QVariantList& news) {
  const int status = news.value(0).toInt();
  const QUrl url = news.value(3).toUrl();
  if (!isShown(url)) {  // the engine itself asks only when the user touched a link
    if (status == Stopped && std::exchange(page_->elsewhere, {}) != url) allows(url);
    return;
  }
  const bool isStopped = status == Stopped || (status == Failed && news.value(1).toInt() == aborted);
  auto tell = status == Started ? on_start : status == Succeeded ? on_finish : on_stop;
  if (status == Failed && !isStopped)
    tell =
        on_fail ? [fail = on_fail, why = plain(news.value(2).toString())] { fail(why); } : std::function<void()>();
  if (!tell) return;
  // Later: the engine also speaks while the page around this view is taken apart.
  onMain([weak = weak_from_this(), tell = std::move(tell)] {
    if (const auto held = weak.lock()) tell();
  });
}

void WebView::answer(const QVariantList& answer) {
  const auto then = page_->questions.extract(answer.value(0).toInt());
  if (then && then.mapped()) then.mapped()(answer.value(1));
}

void WebView::place() {
  if (!page_) return;
  page_->item->setPosition({0, topInset_});
  page_->item->setSize({width(), std::max(0.0, height() - topInset_)});
}

void WebView::geometryChange(const QRectF& now, const QRectF& before) {
  View::geometryChange(now, before);
  place();
}

void WebView::keyPressEvent(QKeyEvent* event) { event->setAccepted(phoneWindow() && phoneWindow()->key(*event)); }

void WebView::setTopInset(double inset) {
  topInset_ = inset;
  place();
}

void WebView::load(const QUrl& url) {
  if (Page* page = this->page()) page->item->setProperty("url", url);
}

void WebView::loadHtml(const QString& html, const QUrl& base) {
  if (Page* page = this->page()) page->call("loadHtml", html, base);
}

void WebView::run(const QString& script, std::function<void(const QVariant&)> then) {
  Page* page = this->page();
  if (!page) return;
  page->questions[++page->asked] = std::move(then);
  page->call("ask", QVariant(script), QVariant(page->asked));
}

void WebView::reload() {
  if (page_) page_->call("reload");
}
void WebView::stop() {
  if (page_) page_->call("stop");
}
void WebView::back() {
  if (page_) page_->call("goBack");
}
void WebView::forward() {
  if (page_) page_->call("goForward");
}
bool WebView::canGoBack() const { return page_ && page_->get("canGoBack").toBool(); }
bool WebView::canGoForward() const { return page_ && page_->get("canGoForward").toBool(); }
bool WebView::isLoading() const { return page_ && page_->get("loading").toBool(); }
QUrl WebView::url() const { return page_ ? page_->get("url").toUrl() : QUrl(); }
QString WebView::title() const { return page_ ? page_->get("title").toString() : QString(); }

}  // namespace kit
