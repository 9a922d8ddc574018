#include "kit/native_text.h"

#include <QClipboard>
#include <QCursor>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QSignalMapper>
#include <QTextBoundaryFinder>

namespace kit {
namespace {

constexpr const char* shared = R"(
  selectByMouse: false; activeFocusOnPress: false; persistentSelection: true
  selectionColor: "#B9E3F2"; selectedTextColor: color
  property int enterKey: 0; EnterKey.type: enterKey
  function at(x, y) { return positionAt(x, y) }
  cursorDelegate: Rectangle {
    id: caret; width: 2; color: "#40B3D9"; radius: 1
    visible: parent.cursorVisible && parent.activeFocus
    onXChanged: blink.show(); onYChanged: blink.show()
    Timer {
      id: blink; interval: 530; repeat: true; running: caret.visible
      function show() { caret.opacity = 1; if (running) restart() }
      onTriggered: caret.opacity = 1 - caret.opacity
      onRunningChanged: caret.opacity = 1
    }
  }
})";

std::unique_ptr<QQuickItem> makeItem(bool manyLines) {
  static auto* engine = new QQmlEngine(qApp);
  static const auto component = [](const char* head) {
    auto* made = new QQmlComponent(engine, engine);
    made->setData(QByteArray("import QtQuick\n") + head + shared, {});
    return made;
  };
  static auto* one = component("TextInput { clip: true; verticalAlignment: TextInput.AlignVCenter\n");
  static auto* many = component("TextEdit { wrapMode: TextEdit.Wrap; textFormat: TextEdit.PlainText\n");
  QObject* made = (manyLines ? many : one)->create();
  if (!made) qFatal("No text fields: %s", qPrintable((manyLines ? many : one)->errorString()));
  QQmlEngine::setObjectOwnership(made, QQmlEngine::CppOwnership);
  return std::unique_ptr<QQuickItem>(static_cast<QQuickItem*>(made));
}

int boundary(const QString& text, int at, QTextBoundaryFinder::BoundaryType kind, bool forward) {
  QTextBoundaryFinder finder(kind, text);
  finder.setPosition(at);
  const int found = int(forward ? finder.toNextBoundary() : finder.toPreviousBoundary());
  return found >= 0 ? found : forward ? int(text.size()) : 0;
}

char32_t codeAt(const QString& text, int at) {
  return at + 1 < text.size() && text[at].isHighSurrogate() ? QChar::surrogateToUcs4(text[at], text[at + 1])
                                                            : text[at].unicode();
}
char32_t codeBefore(const QString& text, int at) {
  return codeAt(text, at > 1 && text[at - 1].isLowSurrogate() ? at - 2 : at - 1);
}
bool isFlagHalf(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }

/// Qt's own boundaries cut emoji that are put together: families, skin tones, flags.
bool isInsideEmoji(const QString& text, int at) {
  constexpr char32_t joiner = 0x200D;
  const char32_t before = codeBefore(text, at), next = codeAt(text, at);
  if (before == joiner || next == joiner || next == 0xFE0F || next == 0x20E3) return true;
  if ((next >= 0x1F3FB && next <= 0x1F3FF) || (next >= 0xE0020 && next <= 0xE007F)) return true;
  int halves = 0;
  while (at - 2 * halves >= 2 && isFlagHalf(codeBefore(text, at - 2 * halves))) ++halves;
  return isFlagHalf(next) && halves % 2 == 1;
}

int character(const QString& text, int at, bool forward) {
  do at = boundary(text, at, QTextBoundaryFinder::Grapheme, forward);
  while (at > 0 && at < text.size() && isInsideEmoji(text, at));
  return at;
}

int wordBefore(const QString& text, int at) {
  while (at > 0 && text[at - 1].isSpace()) --at;
  return boundary(text, at, QTextBoundaryFinder::Word, false);
}
int wordAfter(const QString& text, int at) {
  while (at < text.size() && text[at].isSpace()) ++at;
  return boundary(text, at, QTextBoundaryFinder::Word, true);
}
int lineBefore(const QString& text, int at) { return at > 0 ? int(text.lastIndexOf('\n', at - 1)) + 1 : 0; }
int lineAfter(const QString& text, int at) {
  const int end = int(text.indexOf('\n', at));
  return end < 0 ? int(text.size()) : end;
}

/// The keys that delete, and how far each reaches from the cursor.
struct Deleting {
  QKeySequence::StandardKey key;
  int (*to)(const QString&, int);
};
constexpr Deleting deletings[] = {
    {QKeySequence::Backspace, characterBefore},     {QKeySequence::Delete, characterAfter},
    {QKeySequence::DeleteStartOfWord, wordBefore},  {QKeySequence::DeleteEndOfWord, wordAfter},
    {QKeySequence::DeleteCompleteLine, lineBefore}, {QKeySequence::DeleteEndOfLine, lineAfter},
};

}  // namespace

int characterBefore(const QString& text, int at) { return character(text, at, false); }
int characterAfter(const QString& text, int at) { return character(text, at, true); }

NativeText::NativeText(QQuickItem* parent, bool manyLines) : parent_(parent), manyLines_(manyLines) {}

NativeText::~NativeText() {
  if (item_) item_->removeEventFilter(this);
}

QQuickItem& NativeText::item() {
  if (item_) return *item_;
  item_ = makeItem(manyLines_);
  const QList<QQuickItem*> others = parent_->childItems();
  item_->setParentItem(parent_);
  if (!others.isEmpty()) item_->stackBefore(others.first());
  item_->setCursor(Qt::IBeamCursor);
  item_->installEventFilter(this);
  for (auto each = given_.cbegin(); each != given_.cend(); ++each)
    item_->setProperty(each.key().toLatin1(), each.value());
  for (auto& [signal, call] : listeners_) connectTo(signal, std::move(call));
  connectTo(SIGNAL(cursorPositionChanged()), [this] { cursorMoved(); });
  return *item_;
}

void NativeText::set(const char* property, const QVariant& value) {
  item_ ? void(item_->setProperty(property, value)) : void(given_[property] = value);
}

QVariant NativeText::get(const char* property) const {
  return item_ ? item_->property(property) : given_.value(property);
}

void NativeText::place(QRectF area) {
  set("x", area.x());
  set("y", area.y());
  set("width", area.width());
  set("height", area.height());
}

QString NativeText::text() const { return get("text").toString(); }
QString NativeText::composing() const { return committing_ ? QString() : get("preeditText").toString(); }
int NativeText::cursor() const { return get("cursorPosition").toInt(); }
int NativeText::selectionStart() const { return get("selectionStart").toInt(); }
int NativeText::selectionEnd() const { return get("selectionEnd").toInt(); }
QRectF NativeText::cursorRect() const { return get("cursorRectangle").toRectF(); }

void NativeText::setText(const QString& text) {
  stopComposing();
  item().setProperty("text", text);
  item().setProperty("cursorPosition", text.size());
}

void NativeText::select(int start, int length) {
  if (length > 0)
    QMetaObject::invokeMethod(&item(), "select", Q_ARG(int, start), Q_ARG(int, start + length));
  else
    set("cursorPosition", start);
}

void NativeText::call(const char* method) { QMetaObject::invokeMethod(&item(), method); }

void NativeText::selectWord() {
  call("selectWord");
  const int start = outside(selectionStart(), false), end = outside(selectionEnd(), true);
  if (start != end) select(start, end - start);
}

/// Qt's own keys step from unit to unit.
void NativeText::cursorMoved() {
  const int now = cursor(), end = outside(now, true);
  const int wanted = cursorBefore_ == end ? outside(now, false) : end;
  cursorBefore_ = wanted;
  if (wanted == now) return;
  if (selectionStart() == selectionEnd()) return select(wanted, 0);
  QMetaObject::invokeMethod(item_.get(), "moveCursorSelection", Q_ARG(int, wanted));
}

int NativeText::positionAt(QPointF point) {
  QVariant found;
  QMetaObject::invokeMethod(&item(), "at", Q_RETURN_ARG(QVariant, found), Q_ARG(QVariant, point.x()),
                            Q_ARG(QVariant, point.y()));
  return outside(found.toInt(), true);
}

QRectF NativeText::rectAt(int place) {
  QRectF found;
  QMetaObject::invokeMethod(&item(), "positionToRectangle", Q_RETURN_ARG(QRectF, found), Q_ARG(int, place));
  return found;
}

void NativeText::listen(const char* signal, std::function<void()> call) {
  item_ ? connectTo(signal, std::move(call)) : void(listeners_.emplace_back(signal, std::move(call)));
}

void NativeText::connectTo(const char* signal, std::function<void()> call) {
  // A signal known only by name needs a slot known by name; the mapper has one, and hands on to the function.
  auto* relay = new QSignalMapper(item_.get());
  relay->setMapping(item_.get(), 0);
  connect(item_.get(), signal, relay, SLOT(map()));
  connect(relay, &QSignalMapper::mappedInt, this, [call = std::move(call)] { call(); });
}

void NativeText::edit(int start, int length, const QString& by) {
  stopComposing();
  editing_ = true;
  select(start, 0);
  QInputMethodEvent event;
  event.setCommitString(by, 0, length);
  QCoreApplication::sendEvent(&item(), &event);
  editing_ = false;
}

void NativeText::stopComposing() {
  if (composing().isEmpty()) return;
  editing_ = true;
  QInputMethodEvent nothing;
  QCoreApplication::sendEvent(item_.get(), &nothing);
  editing_ = false;
  if (item_->hasActiveFocus()) QGuiApplication::inputMethod()->reset();
}

bool NativeText::eventFilter(QObject*, QEvent* event) {
  if (editing_) return false;
  if (event->type() == QEvent::KeyPress) return key(static_cast<QKeyEvent&>(*event));
  if (event->type() == QEvent::InputMethod) return composed(static_cast<QInputMethodEvent&>(*event));
  return false;
}

bool NativeText::remove(int from, int to) {
  to = outside(to, to > from);
  if (from > to) std::swap(from, to);
  if (from != to && ask(from, to - from, "")) edit(from, to - from, "");
  return true;
}

void NativeText::cut() {
  call("copy");
  remove(selectionStart(), selectionEnd());
}

void NativeText::paste() {
  const int start = selectionStart(), length = selectionEnd() - start;
  QString pasted = QGuiApplication::clipboard()->text();
  if (!manyLines_) pasted.replace('\n', ' ');
  if (!pasted.isEmpty() && ask(start, length, pasted)) edit(start, length, pasted);
}

bool NativeText::key(QKeyEvent& event) {
  if (!composing().isEmpty()) return false;
  if (on_key && on_key(event)) return true;
  if (item_->property("readOnly").toBool()) return false;
  const int start = selectionStart(), end = selectionEnd();
  const bool cuts = event.matches(QKeySequence::Cut);
  if (cuts || event.matches(QKeySequence::Paste)) {
    cuts ? cut() : paste();
    return true;
  }
  const bool backspace = event.key() == Qt::Key_Backspace && !(event.modifiers() & ~Qt::ShiftModifier);
  for (const Deleting& each : deletings)
    if (event.matches(each.key) || (backspace && each.key == QKeySequence::Backspace))
      return start != end ? remove(start, end) : remove(cursor(), each.to(text(), cursor()));
  const bool lineBreak = event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter;
  const QString typed = lineBreak ? "\n" : event.text();
  const bool writes = lineBreak
                          ? manyLines_
                          : !typed.isEmpty() && (typed[0].isPrint() || typed[0].isSurrogate()) &&
                                !(event.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier));
  return writes && !ask(start, end - start, typed);
}

bool NativeText::composed(QInputMethodEvent& event) {
  const QString by = event.commitString();
  if (by.isEmpty() && event.replacementLength() == 0) return false;
  const bool replaces = event.replacementLength() > 0;
  const int start = replaces ? cursor() + event.replacementStart() : selectionStart();
  const int length = replaces ? event.replacementLength() : selectionEnd() - selectionStart();
  committing_ = true;
  const bool allowed = ask(start, length, by);
  committing_ = false;
  if (allowed) return false;
  stopComposing();
  return true;
}

}  // namespace kit
