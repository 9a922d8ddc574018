#include "screens/talk_bar.h"

#include <QKeyEvent>

#include "core/strings.h"
#include "kit/animation.h"
#include "kit/self.h"
#include "kit/sound_recorder.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "screens/above.h"
#include "screens/mention.h"
#include "screens/open.h"
#include "screens/phrase_panel.h"
#include "screens/zr_controller.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr int longest = 140;
constexpr double rowHeight = 44, margin = 5, keyWidth = 40, stripHeight = 33;

}  // namespace

TalkBar::TalkBar(const Ways& ways)
    : View({0, 0, kit::screenWidth, rowHeight}), ways_(ways), typed_(ways.typed || !kit::microphone().isThere()) {
  addStrip();
  addField();
  if (ways.maxSeconds > 0) addHold();
  typing_->setHidden(!typed_);
}

void TalkBar::addStrip() {
  strip_ = add<View>(QRectF(0, 0, width(), stripHeight));
  strip_->setBackground(kit::rgb(0, 0.75));
  strip_->setHidden(true);
  stripText_ = strip_->add<kit::Label>(QRectF(10, 10, 270, 15), QString(), kit::font(12), kit::look::card);
  stripText_->setLines(0);
  strip_
      ->add<kit::Button>(QRectF(width() - rowHeight, 0, rowHeight, stripHeight),
                         [this] {
                           answer({});
                           if (on_close_answer) on_close_answer();
                         })
      ->setImage(Picture::named("record_comment_delete.png"));
}

std::shared_ptr<kit::Button> TalkBar::addKey(View& row, double x, const char* picture,
                                             void (TalkBar::*pressed)()) {
  auto key = row.add<kit::Button>(QRectF(x, 0, keyWidth, rowHeight), [this, pressed] { (this->*pressed)(); });
  key->setImage(Picture::named(picture));
  return key;
}

static std::shared_ptr<kit::View> addRow(kit::View& bar) {
  auto row = bar.add<kit::View>(QRectF(0, 0, bar.width(), rowHeight));
  row->setBackground(kit::look::card);
  row->add<kit::View>(QRectF(0, 0, bar.width(), 0.5))->setBackground(kit::look::hairline);
  return row;
}

void TalkBar::addField() {
  typing_ = addRow(*this);
  const bool speaks = ways_.maxSeconds > 0;
  const double left = speaks ? keyWidth + 2 : 10, emojiLeft = width() - (ways_.mentions ? 2 : 1) * keyWidth;
  if (speaks) typingKeys_.push_back(addKey(*typing_, 0, "message_record_ios7.png", &TalkBar::speak));
  emojiKey_ = addKey(*typing_, emojiLeft, "message_emoji_ios7.png", &TalkBar::toggleEmoji);
  typingKeys_.push_back(emojiKey_);
  if (ways_.mentions)
    typingKeys_.push_back(addKey(*typing_, emojiLeft + keyWidth, "message_at_ios7.png", &TalkBar::pickMention));

  field_ = typing_->add<kit::GrowingTextView>(QRectF(left, margin, emojiLeft - left, fieldHeight_), 1, 4);
  field_->setFont(kit::font(15));
  ZREmotionKeyBoardView::showEmojiIn(*field_);
  field_->setPlaceholder(ways_.hint);
  field_->setBorder(0.5, kit::look::hairline);
  field_->setCornerRadius(6);
  field_->setReturnKey(kit::ReturnKey::Send);
  field_->on_return = [this] { send(); };
  field_->on_end = [this] { showPanel(Keyboard); };
  field_->may_change = [this](int start, int length, const QString& by) {
    if (screens::keepApart(*field_, typedNames_, start, length, by)) return false;
    const int kept = core::getStringNumber(field_->text().remove(start, length));
    const bool fits = by.isEmpty() || kept + core::getStringNumber(by) <= longest;
    if (!fits) screens::showToast(localized("TKN_INPUT_NUM"));
    return fits;
  };
  field_->on_change = [this] { showPhrasesKey(); };
  field_->on_height = [this](double height) {
    fieldHeight_ = height;
    place();
  };
}

void TalkBar::addHold() {
  speaking_ = addRow(*this);
  speaking_->setHidden(typed_);
  const double right = width() - (ways_.mentions ? 2 : 1) * keyWidth;
  addKey(*speaking_, 0, "message_keyboard_ios7.png", &TalkBar::type);
  addKey(*speaking_, right, "message_emoji_ios7.png", &TalkBar::toggleEmoji);
  if (ways_.mentions) addKey(*speaking_, right + keyWidth, "message_at_ios7.png", &TalkBar::pickMention);
  speaking_->addSubview(voice::makeHoldToTalk({{keyWidth + 2, margin, right - keyWidth - 2, fieldHeight_},
                                               ways_.maxSeconds,
                                               [this](const voice::Recording& recording) {
                                                 if (on_recording) on_recording(recording);
                                                 forgetMentions();
                                               }}));
}

// Where it is

void TalkBar::didMoveToWindow() {
  View::didMoveToWindow();
  listening_.reset();
  if (!phoneWindow()) return;
  listening_ = phoneWindow()->onKeyboard([this](double height, double seconds) {
    keyboardHeight_ = height;
    place(seconds);
  });
  keyboardHeight_ = phoneWindow()->keyboardHeight();
  place();
}

void TalkBar::place(double seconds) {
  if (!superview()) return;
  const double bottom = superview()->height() - keyboardHeight_;
  const double strip = strip_->isHidden() ? 0 : strip_->height();
  const double row = typed_ ? fieldHeight_ + 2 * margin : rowHeight;
  kit::animate(seconds, [&] {
    setFrame({0, bottom - row - strip, width(), strip + row});
    (typed_ ? typing_ : speaking_)->setFrame({0, strip, width(), row});
    for (const auto& key : typingKeys_) key->setFrame({key->x(), row - rowHeight, keyWidth, rowHeight});
    if (on_move) on_move(isHidden() ? bottom : y());
  });
}

/// In one line who is answered; when speaking, also who is mentioned, in as many as it takes.
void TalkBar::showStrip() {
  QString text = answered_.isNull() ? QString() : localized("TKN_RECORD_COMMENT_REPLY").replace("%@", answered_);
  if (!typed_ && !mentions().isEmpty()) text += (text.isEmpty() ? "" : " ") + mentions();
  const double high = typed_ ? 15 : std::max(15.0, kit::textSize(text, kit::font(12), {270, 400}).height());
  stripText_->setText(text);
  stripText_->setFrame({10, 9, 270, high});
  strip_->setFrame({0, 0, width(), high + stripHeight - 15});
  strip_->setHidden(text.isEmpty());
  place();
}

void TalkBar::answer(const QString& name) {
  answered_ = name;
  forgetMentions();
}

void TalkBar::forgetMentions() {
  typedNames_.clear();
  spokenNames_.clear();
  showStrip();
}

// Typing

void TalkBar::switchTo(bool typed) {
  if (std::exchange(typed_, typed) == typed) return;
  rest();
  typing_->setHidden(!typed);
  speaking_->setHidden(typed);
  if (typed && !spokenNames_.isEmpty()) {
    const QString text = field_->text();
    setText(text + (text.isEmpty() || text.endsWith(' ') ? "" : " ") + spokenNames_.join(QString()));
    typedNames_ += std::exchange(spokenNames_, {});
  } else if (!typed) {
    typedNames_.removeIf([text = field_->text()](const QString& name) { return !text.contains(name.trimmed()); });
  }
  showStrip();
  if (on_switch) on_switch(typed);
}

void TalkBar::speak() {
  if (!kit::microphone().isThere()) return screens::showToast(localized("TKN_NO_MICROPHONE"));
  switchTo(false);
}

void TalkBar::write() {
  if (typed_) field_->becomeFirstResponder();
}

void TalkBar::type() {
  switchTo(true);
  write();
}

bool TalkBar::key(const QKeyEvent& event) {
  const QString text = event.text();
  const bool isCommand = event.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
  if (isCommand || text.isEmpty() || !text[0].isPrint() || text[0].isSpace()) return false;
  type();
  field_->insert(text);
  return true;
}

void TalkBar::rest() { field_->resignFirstResponder(); }

/// Before what has been typed since.
void TalkBar::giveBack(const QString& text) {
  const QString since = field_->text();
  if (!text.isEmpty()) setText(since.isEmpty() ? text : text + ' ' + since);
}

void TalkBar::setText(const QString& text) {
  field_->setText(text);
  showPhrasesKey();
}

// What takes the keyboard's place

void TalkBar::showPanel(Panel panel) {
  if (panel == panel_) return;
  panel_ = panel;
  std::shared_ptr<View> shown;
  if (panel == Emoji) {
    auto emoji = kit::make<ZREmotionKeyBoardView>(localized("TKN_SEND"));
    emoji->setDelegate(kit::self(this));
    shown = emoji;
  } else if (panel == Phrases) {
    shown = kit::make<PhrasePanel>(phrases_, kit::guard(this, [this](const QString& phrase) {
                                     field_->insert(phrase);
                                     showPanel(Keyboard);
                                   }));
  }
  emojiKey_->setImage(Picture::named(panel == Emoji ? "message_keyboard_ios7.png" : "message_emoji_ios7.png"));
  if (phrasesKey_)
    phrasesKey_->setImage(Picture::named(panel == Phrases ? "message_keyboard_ios7.png" : "fastInput.png"));
  field_->setInputPanel(shown);
}

void TalkBar::toggle(Panel panel) {
  switchTo(true);
  showPanel(panel_ == panel ? Keyboard : panel);
  write();
}

void TalkBar::offerPhrases(const QStringList& phrases) {
  phrases_ = phrases;
  if (phrases.isEmpty() || phrasesKey_) return;
  phrasesKey_ = addKey(*typing_, emojiKey_->x() - keyWidth, "fastInput.png", &TalkBar::togglePhrases);
  typingKeys_.push_back(phrasesKey_);
  showPhrasesKey();
}

/// Only where there is room for it.
void TalkBar::showPhrasesKey() {
  if (phrasesKey_) phrasesKey_->setHidden(!field_->text().isEmpty());
}

void TalkBar::selectEmoji(const QString& token) { field_->insert(token); }

void TalkBar::delEmoji() { ZRController::delKeyWordOnSelection(*field_); }

void TalkBar::sendEmoji() { send(); }

void TalkBar::send() {
  const QString text = field_->text();
  if (!ways_.staysOpen) rest();
  if (text.isEmpty()) return;
  if (core::getStringNumber(text) > longest) return screens::showToast(localized("TKN_INPUT_NUM"));
  setText({});
  typedNames_.clear();
  if (on_text) on_text(text);
}

// Mentions

void TalkBar::pickMention() {
  voice::stop();
  screens::above.pickMention(kit::guard(this, [this](const QString& name) { mention(name); }));
}

void TalkBar::mention(const QString& name) {
  const QString text = '@' + name + ' ';
  const bool fits = core::getStringNumber(mentions() + text) <= longest;
  if (typed_) {
    field_->select({field_->selection().start, 0});  // what was selected stays
    const QString before = field_->text();
    field_->insert(screens::mentionFor(*field_, name));
    if (fits && field_->text() != before) typedNames_ << text;
    return;
  }
  if (!fits) return screens::showToast(localized("TKN_INPUT_NUM"));
  spokenNames_ << text;
  showStrip();
}
