#include "comments/older/zr_comment_view.h"

#include "kit/animation.h"
#include "kit/self.h"
#include "people/open.h"
#include "screens/busy.h"
#include "screens/phrase_panel.h"

using kit::Picture;

static constexpr double high = 254;

ZRCommentView::ZRCommentView() : View({0, -high, kit::screenWidth, high}) {
  setBackground(kit::look::page);
  commentTxtV_ = add<kit::TextView>(QRectF(20, 30, 280, 155));
  commentTxtV_->setFont(kit::font(16));
  commentTxtV_->setBackground(kit::look::card);
  commentTxtV_->setCornerRadius(6);
  commentTxtV_->on_change = [this] { count(); };
  commentTxtV_->on_end = [this] { closePhrases(); };
  charNumL_ = add<kit::Label>(QRectF(240, 188, 60, 18), QString(), kit::font(12), kit::look::hint);
  charNumL_->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  add<View>(QRectF(0, 209, width(), 0.5))->setBackground(kit::look::hairline);
  add<kit::Button>(QRectF(10, 210, 44, 44), [this] {
    pushAltPage();
  })->setImage(Picture::named("message_at_ios7.png"));
  phrases_ = add<kit::Button>(QRectF(266, 210, 44, 44), [this] { clickKeyboardBtn(); });
  phrases_->setImage(Picture::named("fastInput.png"));
  count();
}

void ZRCommentView::showView() {
  if (!superview()) return;
  kit::animate(0.3, [this] { setFrame({0, 0, width(), high}); });
  commentTxtV_->becomeFirstResponder();
}

void ZRCommentView::setTextLimit(int characters) {
  textLimit_ = characters;
  count();
}

void ZRCommentView::count() {
  const QString text = commentTxtV_->text();
  if (text.size() > textLimit_) commentTxtV_->setText(text.left(textLimit_));
  charNumL_->setText(QString::number(std::max(0, textLimit_ - int(text.size()))));
}

void ZRCommentView::append(const QString& text) {
  commentTxtV_->resignFirstResponder();
  commentTxtV_->setText(commentTxtV_->text() + text);
  count();
}

void ZRCommentView::pushAltPage() {
  people::pickMention(kit::guard(this, [this](const QString& name) { append('@' + name + ' '); }));
}

// Ready-made phrases

void ZRCommentView::clickKeyboardBtn() {
  if (beFast_) {
    closePhrases();
    return void(commentTxtV_->becomeFirstResponder());
  }
  screens::work(*this, PhrasePanel::phrases, [this](const QStringList& phrases) {
    if (!phrases.isEmpty()) showPhrases(phrases);
  });
}

void ZRCommentView::showPhrases(const QStringList& phrases) {
  beFast_ = true;
  phrases_->setImage(Picture::named("message_keyboard_ios7.png"));
  commentTxtV_->setInputPanel(kit::make<PhrasePanel>(
      phrases, kit::guard(this, [this](const QString& phrase) { append(' ' + phrase + ' '); })));
  commentTxtV_->becomeFirstResponder();
}

void ZRCommentView::closePhrases() {
  if (!std::exchange(beFast_, false)) return;
  phrases_->setImage(Picture::named("fastInput.png"));
  commentTxtV_->setInputPanel(nullptr);
}
