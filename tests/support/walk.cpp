#include "tests/support/walk.h"

#include <gtest/gtest.h>

#include <QElapsedTimer>
#include <QEventLoop>
#include <QTimer>
#include <QWheelEvent>

#include "kit/button.h"
#include "kit/device.h"
#include "kit/stage.h"
#include "kit/tasks.h"
#include "kit/text_input.h"
#include "kit/web_view.h"
#include "kit/window.h"
#include "resources/resources.h"
#include "richtext/emoji_label.h"
#include "screens/paged_list.h"

namespace support {
namespace {

constexpr double frame = 1.0 / 60;
constexpr int patience = 60'000;  // milliseconds; only a walk that has failed needs them

QString textOf(const kit::View& view) {
  if (const auto* label = dynamic_cast<const kit::Label*>(&view)) return label->text();
  if (const auto* button = dynamic_cast<const kit::Button*>(&view)) return button->title();
  if (const auto* field = dynamic_cast<const kit::TextInput*>(&view)) return field->text();
  if (const auto* rich = dynamic_cast<const GEmojiLabel*>(&view)) return rich->rowtext();
  return {};
}

/// Everything written below a view that can be seen, the topmost first.
void visit(kit::View& view, const QRectF& screen, const std::function<void(kit::View&)>& tell) {
  if (view.isHidden() || view.alpha() < 0.05) return;
  const auto& below = view.subviews();
  for (auto it = below.rbegin(); it != below.rend(); ++it) visit(**it, screen, tell);
  if (!textOf(view).isEmpty() && screen.contains(view.convertTo(nullptr, view.bounds().center()))) tell(view);
}

}  // namespace

static std::shared_ptr<kit::Screen> prepare(std::shared_ptr<kit::Screen> root, const QString& language) {
  resources::install();
  kit::device().language = language;
  return root->is<kit::Navigation>() ? root : std::make_shared<kit::Navigation>(std::move(root));
}

Walk::Walk(std::shared_ptr<kit::Screen> root, const QString& language)
    : Phone(prepare(std::move(root), language)) {
  pass(0.5);
}

kit::Navigation& Walk::stack() { return static_cast<kit::Navigation&>(*window_->root()); }

void Walk::step() {
  kit::clock::advance(frame);
  window_->stage().run();
}

/// Web pages get their time only from a real event loop.
bool Walk::until(const std::function<bool()>& done) {
  QElapsedTimer waited;
  waited.start();
  QEventLoop loop;
  QTimer ticks;
  bool is = done();
  QObject::connect(&ticks, &QTimer::timeout, [&] {
    step();
    is = done();
    if (is || waited.elapsed() > patience) loop.quit();
  });
  ticks.start(2);
  if (!is) loop.exec();
  return is;
}

void Walk::pickPhotograph() {
  constexpr QPointF first(40, 110);  // its tile has no text, and comes when the album has been read
  if (!reaches("AlbumScreen")) return;
  until([&] {
    if (screen() == "AlbumScreen") tap(first);
    return screen() != "AlbumScreen";
  });
}

static bool loads(const kit::View& view) {
  if (view.isHidden()) return false;
  const auto* list = dynamic_cast<const PagedList*>(&view);
  return (list && list->_loadState() != PagedList::Idle) ||
         std::ranges::any_of(view.subviews(), [](const auto& below) { return loads(*below); });
}

void Walk::rest() {
  if (!until([&] { return !loads(window_->content()); })) ADD_FAILURE() << "A list goes on loading";
  pass(0.5);
}

std::vector<kit::View*> Walk::layers() const {
  return {&window_->statusBandView(), &window_->overlay(), &window_->panels(), &window_->modals(),
          &window_->content()};
}

kit::View* Walk::find(const QString& text) const {
  kit::View *whole = nullptr, *part = nullptr;
  const QRectF screen(0, 0, window_->width(), window_->height());
  for (kit::View* layer : layers())
    visit(*layer, screen, [&](kit::View& view) {
      const QString written = textOf(view);
      if (!whole && written == text) whole = &view;
      if (!part && written.contains(text)) part = &view;
    });
  return whole ? whole : part;
}

QStringList Walk::texts() const {
  QStringList all;
  const QRectF screen(0, 0, window_->width(), window_->height());
  for (kit::View* layer : layers()) visit(*layer, screen, [&](kit::View& view) { all << textOf(view); });
  return all;
}

bool Walk::shows(const QString& text) const { return find(text) != nullptr; }

bool Walk::sees(const QString& text) {
  const bool seen = until([&] { return shows(text); });
  if (!seen) ADD_FAILURE() << qPrintable(text) << " isn't there, but: " << qPrintable(texts().join(" | "));
  return seen;
}

QString Walk::screen() const {
  const auto top = window_->topScreen();
  return top ? top->className() : QString();
}

bool Walk::reaches(const QString& name) {
  const bool there = until([&] { return screen() == name; });
  if (there) pass(0.5);  // it slides in
  if (!there) ADD_FAILURE() << "Stuck on " << qPrintable(screen()) << ": " << qPrintable(texts().join(" | "));
  return there;
}

/// What slides in, or lies under a toast, can't be tapped yet.
void Walk::tapOnceFree(const QString& what, const std::function<kit::View*()>& find, double seconds) {
  const auto place = [&]() -> std::optional<QPointF> {
    kit::View* view = find();
    if (!view) return {};
    const QPointF middle = view->convertTo(nullptr, view->bounds().center());
    const kit::View* hit = window_->hitTest(middle);
    return hit && (hit->isInside(view) || view->isInside(hit)) ? std::optional(middle) : std::nullopt;
  };
  std::optional<QPointF> last;
  const bool isHeld = until([&] {  // at once, before anything else can move it
    const bool rests = place() && place() == std::exchange(last, place());
    if (rests) mouse(QEvent::MouseButtonPress, *last);
    return rests;
  });
  if (isHeld) return letGo(*last, seconds);
  ADD_FAILURE() << qPrintable(what) << " can't be tapped, among: " << qPrintable(texts().join(" | "));
}

void Walk::tap(const QString& text) {
  tapOnceFree(text, [&] { return find(text); });
}

void Walk::hold(const QString& text) {
  tapOnceFree(
      text, [&] { return find(text); }, 1);
}

void Walk::hold(QPointF at, double seconds, const std::function<void()>& meanwhile) {
  mouse(QEvent::MouseButtonPress, at);
  letGo(at, seconds, meanwhile);
}

void Walk::letGo(QPointF at, double seconds, const std::function<void()>& meanwhile) {
  pass(seconds);
  if (meanwhile) meanwhile();
  mouse(QEvent::MouseButtonRelease, at);
  pass(0.5);  // long enough that the next one is no double tap
}

void Walk::drag(QPointF from, QPointF to) {
  Phone::drag(from, to);
  pass(0.5);
}

void Walk::wheel(QPointF at, int notches) {
  QWheelEvent event(at, at, {}, {0, notches * 120}, Qt::NoButton, Qt::NoModifier, Qt::NoScrollPhase, false);
  QCoreApplication::sendEvent(window_.get(), &event);
  pass(0.5);
}

void Walk::press(int key, const QString& text) {
  Phone::press(key, Qt::NoModifier, text);
  pass(frame);
}

/// The hint is a label somewhere in the field; it stays there, hidden, while something is typed.
static kit::TextInput* fieldWith(kit::View& view, const QString& hint, kit::TextInput* around = nullptr) {
  if (view.isHidden()) return nullptr;
  if (auto* field = dynamic_cast<kit::TextInput*>(&view)) around = field;
  for (const auto& below : view.subviews()) {
    const auto* label = dynamic_cast<const kit::Label*>(below.get());
    if (around && label && label->text() == hint) return around;
    if (auto* found = fieldWith(*below, hint, around)) return found;
  }
  return nullptr;
}

void Walk::type(const QString& hint, const QString& text) {
  const auto find = [&] { return fieldWith(*window_->topScreen()->view(), hint); };
  tapOnceFree(hint, find);
  kit::TextInput* field = find();
  if (!field) return;
  field->select({0, int(field->text().size())});
  press(Qt::Key_Backspace);
  for (const QChar each : text) press(each.toUpper().unicode(), each);
}

static kit::WebView* webView(kit::View& view) {
  if (auto* web = dynamic_cast<kit::WebView*>(&view)) return web;
  for (const auto& below : view.subviews())
    if (auto* web = webView(*below)) return web;
  return nullptr;
}

void Walk::fillPage(const QStringList& values) {
  const auto run = [this](const QString& script) {
    kit::WebView* web = webView(*window_->topScreen()->view());
    std::optional<QVariant> answer;
    if (web) web->run(script, [&](const QVariant& is) { answer = is; });
    return web && until([&] { return answer.has_value(); }) ? *answer : QVariant();
  };
  const bool there = until([&] { return run("document.forms.length > 0").toBool(); });
  if (!there) ADD_FAILURE() << "There is no web page to fill in";
  for (int i = 0; there && i < values.size(); ++i)
    run(QString("document.forms[0].elements[%1].value = '%2'").arg(i).arg(values[i]));
  if (there) run("document.forms[0].submit()");
}

void Walk::save(const QString& name) {
  pass(0.5);
  window_->picture().save(QString(BUILD_FOLDER "/%1.png").arg(name));
}

}  // namespace support
