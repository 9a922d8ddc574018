#include "kit/text_input.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QKeyEvent>
#include <algorithm>

#include "kit/edit_menu.h"
#include "kit/gesture.h"
#include "kit/key_focus.h"
#include "kit/text_table.h"
#include "kit/typing_state.h"

namespace kit {
namespace {

constexpr Qt::InputMethodHints hints(Keyboard keyboard) {
  switch (keyboard) {
    case Keyboard::Email:
      return Qt::ImhEmailCharactersOnly;
    case Keyboard::Number:
      return Qt::ImhDigitsOnly;
    case Keyboard::Phone:
      return Qt::ImhDialableCharactersOnly;
    case Keyboard::Url:
      return Qt::ImhUrlCharactersOnly;
    case Keyboard::Text:
      break;
  }
  return Qt::ImhNone;
}

constexpr Qt::EnterKeyType enterKey(ReturnKey key) {
  switch (key) {
    case ReturnKey::Next:
      return Qt::EnterKeyNext;
    case ReturnKey::Done:
      return Qt::EnterKeyDone;
    case ReturnKey::Search:
      return Qt::EnterKeySearch;
    case ReturnKey::Send:
      return Qt::EnterKeySend;
    case ReturnKey::Go:
      return Qt::EnterKeyGo;
    case ReturnKey::Default:
      break;
  }
  return Qt::EnterKeyDefault;
}

/// A page has number pads where only numbers are asked for; a desktop's keyboard has all keys all the time.
bool couldType(Keyboard keyboard, const QString& text) {
  const QString keys = keyboard == Keyboard::Number  ? "0123456789"
                       : keyboard == Keyboard::Phone ? "0123456789+*#"
                                                     : "";
  return keys.isEmpty() || std::all_of(text.begin(), text.end(), [&](QChar each) { return keys.contains(each); });
}

}  // namespace

TextInput::TextInput(QRectF frame, bool manyLines)
    : View(frame), native_(std::make_unique<Native>(this, manyLines)) {
  native_->placeholder = add<Label>(QRectF(), QString(), font(14), look::hint);
  native_->placeholder->setTouchable(false);
  native_->may_change = [this](int start, int length, const QString& by) {
    return couldType(native_->keyboard, by) && (!may_change || may_change(start, length, by));
  };
  native_->on_key = [this](QKeyEvent& event) { return pressed(event); };
  native_->listen(SIGNAL(textChanged()), [this] {
    textChanged();
    if (native_->quiet) return;
    native_->byPage = false;
    if (on_change) on_change();
  });
  native_->listen(SIGNAL(preeditTextChanged()), [this] { textChanged(); });
  addGesture(std::make_shared<LongPressGesture>([this](Gesture::State state) {
    if (state == Gesture::State::Began) openMenu(convertTo(nullptr, gestures().front()->location()));
  }));
  setFont(font(14));
  setColor(look::text);
}

TextInput::~TextInput() {
  if (native_->typingIn) native_->typingIn->setFirstResponder({});
}

void TextInput::setText(const QString& text) {
  if (text == native_->text() && native_->composing().isEmpty()) return;
  native_->quiet = true;
  native_->setText(text);
  native_->quiet = false;
}

QString TextInput::text() const { return native_->text().insert(native_->cursor(), native_->composing()); }

void TextInput::setPlaceholder(const QString& text, QColor color) {
  native_->placeholder->setText(text);
  native_->placeholder->setColor(color);
  setNeedsLayout();
}

void TextInput::setFont(const QFont& font) {
  native_->set("font", font);
  native_->placeholder->setFont(font);
  textChanged();
  setNeedsLayout();
}

void TextInput::setColor(QColor color) { native_->set("color", color); }

void TextInput::setKeyboard(Keyboard keyboard) {
  native_->keyboard = keyboard;
  native_->set("inputMethodHints", int(hints(keyboard)));
}

void TextInput::setReturnKey(ReturnKey key) { native_->set("enterKey", int(enterKey(key))); }

void TextInput::setSecure(bool on) {
  constexpr int plain = 0, hidden = 2;
  native_->set("echoMode", on ? hidden : plain);
}

void TextInput::setAlignment(Qt::Alignment alignment) {
  native_->set("horizontalAlignment", int(alignment & Qt::AlignHorizontal_Mask));
  native_->placeholder->setAlignment(alignment);
}

void TextInput::setInsets(QMarginsF insets) {
  native_->insets = insets;
  textChanged();
  setNeedsLayout();
}

void TextInput::setInputPanel(std::shared_ptr<View> panel) {
  native_->panel = std::move(panel);
  if (native_->typingIn) native_->typingIn->setFirstResponder(shared_from_this(), native_->panel);
}

TextInput::Selection TextInput::selection() const {
  return {native_->selectionStart(), native_->selectionEnd() - native_->selectionStart()};
}

void TextInput::select(Selection range) {
  const int size = int(native_->text().size()), start = std::clamp(range.start, 0, size);
  native_->select(start, std::clamp(range.length, 0, size - start));
}

void TextInput::replace(Selection range, const QString& by) {
  const int size = int(native_->text().size()), start = std::clamp(range.start, 0, size);
  const int length = std::clamp(range.length, 0, size - start);
  if (native_->may_change(start, length, by)) native_->edit(start, length, by);
}

void TextInput::insert(const QString& text) { replace(selection(), text); }

void TextInput::deleteBackward() {
  Selection range = selection();
  if (!range.length) {
    const int from = native_->outside(characterBefore(native_->text(), range.start), false);
    range = {from, range.start - from};
  }
  if (range.length) replace(range, "");
}

bool TextInput::becomeFirstResponder() {
  Window* window = phoneWindow();
  if (isFirstResponder()) {
    native_->item().forceActiveFocus();  // a dialog may have had the keys
    return true;
  }
  native_->wanted = !window;
  if (!window || (may_begin && !may_begin())) return false;
  if (View* other = window->firstResponder()) other->resignFirstResponder();
  native_->typingIn = window;
  native_->item().forceActiveFocus();
  window->setFirstResponder(shared_from_this(), native_->panel);
  if (on_begin) on_begin();
  return true;
}

void TextInput::resignFirstResponder() {
  native_->wanted = native_->byPage = false;
  Window* window = native_->typingIn;
  if (!window) return;
  if (native_->item().hasActiveFocus()) QGuiApplication::inputMethod()->commit();
  native_->typingIn = nullptr;
  native_->select(native_->cursor(), 0);
  native_->item().setFocus(false);
  if (const auto menu = native_->menu.lock()) menu->removeFromSuperview();
  window->setFirstResponder({});
  if (on_end) on_end();
}

bool TextInput::isFirstResponder() const { return native_->typingIn; }

void TextInput::didMoveToWindow() {
  if (native_->typingIn && phoneWindow() != native_->typingIn) resignFirstResponder();
  if (!native_->wanted || !phoneWindow()) return;
  // Qt is still moving the page, and gives nobody the keys before it is done.
  onMain([this, self = weak_from_this()] {
    if (!self.expired() && native_->wanted) native_->byPage = becomeFirstResponder();
  });
}

bool TextInput::touch(const Touch& touch) {
  const QPointF at = native_->item().mapFromScene(touch.position);
  if (touch.phase == Touch::Phase::Ended && !isFirstResponder()) {
    if (becomeFirstResponder()) native_->select(native_->positionAt(at), 0);
    return true;
  }
  if (!isFirstResponder()) return true;
  native_->byPage = false;
  const int place = native_->positionAt(at);
  if (touch.phase == Touch::Phase::Began) {
    native_->anchor = place;
    native_->select(place, 0);
    if (touch.taps == 2) native_->selectWord();
  } else if (touch.phase == Touch::Phase::Moved) {
    native_->select(std::min(place, native_->anchor), std::abs(place - native_->anchor));
  }
  return true;
}

void TextInput::openMenu(QPointF at) {
  if (!becomeFirstResponder()) return;
  if (!selection().length) {
    native_->select(native_->positionAt(native_->item().mapFromScene(at)), 0);
    native_->selectWord();
  }
  const QString all = native_->text();
  const bool some = selection().length > 0, secret = native_->get("echoMode").toInt() != 0;
  const bool writes = !native_->get("readOnly").toBool();
  std::vector<EditMenu::Item> items;
  if (some && !secret && writes) items.push_back({localized("TKN_EDIT_CUT"), [this] { native_->cut(); }});
  if (some && !secret) items.push_back({localized("TKN_EDIT_COPY"), [this] { native_->call("copy"); }});
  if (writes && native_->get("canPaste").toBool())
    items.push_back({localized("TKN_EDIT_PASTE"), [this] { native_->paste(); }});
  if (selection().length < all.size())
    items.push_back({localized("TKN_EDIT_SELECT_ALL"), [this] { native_->call("selectAll"); }});
  for (EditMenu::Item& item : items)
    item.act = [act = std::move(item.act), self = weak_from_this()] {
      if (!self.expired()) act();
    };
  native_->menu = EditMenu::open(*phoneWindow(), convertTo(nullptr, bounds()), items);
}

bool TextInput::pressed(const QKeyEvent& event) {
  switch (event.key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
      if (!on_return) return false;
      on_return();
      return true;
    case Qt::Key_Tab:
    case Qt::Key_Backtab:
      phoneWindow()->keys().moveFrom(this, event.key() == Qt::Key_Tab);
      return true;
    case Qt::Key_Escape: {  // leaves what the user has chosen to type into, else the page
      const bool stays = !native_->byPage;
      resignFirstResponder();
      return stays;
    }
    default:
      return false;
  }
}

QRectF TextInput::textArea() const { return bounds().marginsRemoved(native_->insets); }

void TextInput::textChanged() { native_->placeholder->setHidden(!text().isEmpty()); }

void TextInput::layoutSubviews() {
  const QRectF area = textArea();
  native_->placeholder->setFrame(area);
  native_->place(area);
}

}  // namespace kit
