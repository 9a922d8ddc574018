#include "posting/caption_editor.h"

#include "core/strings.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "screens/mention.h"
#include "screens/open.h"
#include "screens/zr_controller.h"

using kit::localized;
using kit::Picture;

static constexpr int longest = 140;

CaptionEditor::CaptionEditor(const QString& tips) : View({0, 0, kit::screenWidth, high}) {
  add<kit::ImageView>(bounds(), Picture::named("share_textbg_ios7.png"));
  inputTextView_ = add<kit::TextView>(QRectF(10, 0, 300, toolsTop));
  inputTextView_->setFont(kit::font(14));
  ZREmotionKeyBoardView::showEmojiIn(*inputTextView_);
  inputTextView_->setInsets({5, 8, 5, 5});
  inputTextView_->setReturnKey(kit::ReturnKey::Done);
  inputTextView_->setPlaceholder(tips);
  inputTextView_->on_end = [this] { showEmoji(false); };
  inputTextView_->on_return = [this] { rest(); };
  inputTextView_->may_change = [this](int start, int length, const QString& by) {
    return !screens::keepApart(*inputTextView_, mentions_, start, length, by);
  };
  inputTextView_->on_change = [this] {
    count();
    if (on_change) on_change();
  };
  addTools();
  count();
}

void CaptionEditor::addTools() {
  const auto addTool = [this](double left, const char* picture, void (CaptionEditor::*tapped)()) {
    auto tool = add<kit::Button>(QRectF(left, toolsTop - 6, 36, high - toolsTop + 6),
                                 [this, tapped] { (this->*tapped)(); });
    tool->setImage(Picture::named(QString(picture) + "_ios7.png"));
    tool->setImage(Picture::named(QString(picture) + "_pushed.png"), kit::Button::State::Highlighted);
    return tool;
  };
  addTool(8, "shareA", &CaptionEditor::pushAltPage);
  emojiSwitch_ = addTool(44, "word2Emoji", &CaptionEditor::clickEmojiBoard);
  charNumL_ = add<kit::Label>(QRectF(270, toolsTop + 5, 40, 21), "", kit::font(14), kit::look::hint);
  charNumL_->setAlignment(Qt::AlignRight);
}

void CaptionEditor::setText(const QString& text) {
  inputTextView_->setText(text);
  count();
}

void CaptionEditor::count() {
  const int left = longest - core::getStringNumber(text());
  charNumL_->setText(QString::number(left));
  charNumL_->setColor(left < 0 ? kit::look::alarm : kit::look::hint);
}

void CaptionEditor::refuse() {
  rest();
  screens::showToast(localized("TKN_INPUT_NUM"));
}

bool CaptionEditor::maySend() {
  const bool fits = core::getStringNumber(text()) <= longest;
  if (!fits) refuse();
  return fits;
}

// Emoji

void CaptionEditor::clickEmojiBoard() {
  showEmoji(!emojiKeyBoard_);
  inputTextView_->becomeFirstResponder();
}

void CaptionEditor::showEmoji(bool shown) {
  if (shown == (emojiKeyBoard_ != nullptr)) return;
  emojiKeyBoard_ = shown ? kit::make<ZREmotionKeyBoardView>(localized("TKN_EMOJIBOARD_DONETITLE")) : nullptr;
  if (shown) emojiKeyBoard_->setDelegate(kit::self(this));
  const QString picture = shown ? "emoji2Word" : "word2Emoji";
  emojiSwitch_->setImage(Picture::named(picture + "_ios7.png"));
  emojiSwitch_->setImage(Picture::named(picture + "_pushed.png"), kit::Button::State::Highlighted);
  inputTextView_->setInputPanel(emojiKeyBoard_);
}

void CaptionEditor::selectEmoji(const QString& token) { inputTextView_->insert(token); }
void CaptionEditor::delEmoji() { ZRController::delKeyWordOnSelection(*inputTextView_); }

// Mentions

void CaptionEditor::pushAltPage() {
  screens::silence();
  people::pickMention(kit::guard(this, [this](const QString& name) {
    if (!name.isEmpty()) mention(name);
  }));
}

void CaptionEditor::mention(const QString& name) {
  const QString mention = screens::mentionFor(*inputTextView_, name);
  if (core::getStringNumber(text() + mention) > longest) return refuse();
  inputTextView_->select({inputTextView_->selection().start, 0});  // what was selected stays
  inputTextView_->insert(mention);
  mentions_ << mention;
}
