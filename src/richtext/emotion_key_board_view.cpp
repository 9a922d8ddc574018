#include "richtext/emotion_key_board_view.h"

#include <algorithm>

#include "core/app_state.h"
#include "kit/animation.h"
#include "kit/text_table.h"
#include "richtext/markup.h"

using kit::Button;
using richtext::Markup;

namespace {

constexpr QSizeF pageSize(320, 174), panel(320, 216);
constexpr int columns = 7, rows = 4, pageCount = 3;
constexpr int perPage = columns * rows - 1;  // the last cell of each page deletes

QRectF cell(int page, int index) {
  return {page * pageSize.width() + 5 + index % columns * 45, 4 + index / columns * 43.0, 35, 35};
}

}  // namespace

ZREmotionKeyBoardView::ZREmotionKeyBoardView(const QString& sendTitle)
    : View({{0, ZRAppState::getScreenHeight()}, panel}) {
  setBackground(kit::rgb(0xEEEEEE));
  pages_ = add<kit::ScrollView>(QRectF({0, 0}, pageSize));
  pages_->setPaging(true);
  pages_->setIndicators(false);
  pages_->setBounces(false, true);
  pages_->scrollsToTop = false;
  pages_->setContentSize({pageCount * pageSize.width(), pageSize.height()});
  addKeys();

  add<kit::View>(QRectF(0, 0, pageSize.width(), 1))->setBackground(kit::rgb(0xD5D5DB));
  auto dots = add<kit::PageControl>(QRectF(0, 180, pageSize.width(), 36));
  dots->setPages(pageCount);
  dots->setTouchable(false);
  pages_->on_scroll = [this, dots = dots.get()] {
    dots->setPage(
        std::clamp(int((pages_->offset().x() + pageSize.width() / 2) / pageSize.width()), 0, pageCount - 1));
  };
  addSendKey(sendTitle.isEmpty() ? kit::localized("TKN_EMOJIBOARD_DONETITLE") : sendTitle);
}

void ZREmotionKeyBoardView::addKeys() {
  const QStringList& names = Markup::emojiNames();
  for (int i = 0; i < names.size(); ++i) {
    const QString token = "[" + names[i] + "]";
    auto key = pages_->add<Button>(cell(i / perPage, i % perPage), [this, token] {
      if (auto typist = delegate_.lock()) typist->selectEmoji(token);
    });
    key->setBackgroundImage(Markup::getVEmoji(token));
  }
  for (int i = 0; i < pageCount; ++i) {
    auto key = pages_->add<Button>(cell(i, perPage).adjusted(-5, -2.5, 5, 2.5), [this] {
      if (auto typist = delegate_.lock()) typist->delEmoji();
    });
    key->setImage(kit::Picture::named("emoji_del.png"));
  }
}

void ZREmotionKeyBoardView::addSendKey(const QString& title) {
  auto key = add<Button>(QRectF(224, 177.5, 91, 36), [this] {
    if (auto typist = delegate_.lock()) typist->sendEmoji();
  });
  key->setTitle(title);
  key->setFont(kit::font(15));
  key->setTitleColor(kit::rgb(0x40B3D9));
  key->setTitleColor(Qt::white, Button::State::Highlighted);
  key->setBackgroundImage(kit::Picture::named("emoji_sendBtn_ios7.png"));
  key->setBackgroundImage(kit::Picture::named("emoji_sendBtn_sel.png"), Button::State::Highlighted);
}

void ZREmotionKeyBoardView::showEmojiIn(kit::TextView& field) {
  field.showPictures([](const QString& text) {
    std::vector<kit::TextView::Pictured> found;
    int at = 0;
    for (const QString& piece : Markup::splitEmoji(text)) {
      const int length = int(piece.size());
      if (Markup::validVEmoji(piece)) found.push_back({at, length, Markup::getVEmoji(piece)});
      at += length;
    }
    return found;
  });
}

void ZREmotionKeyBoardView::showKeyBoard(bool animated) {
  if (superview()) superview()->bringToFront(this);
  moveTo(ZRAppState::getScreenHeight() - panel.height(), animated);
}

void ZREmotionKeyBoardView::hiddenKeyBoard(bool animated) { moveTo(ZRAppState::getScreenHeight(), animated); }

void ZREmotionKeyBoardView::moveTo(double y, bool animated) {
  const auto move = [this, y] { setFrame({{0, y}, panel}); };
  animated ? kit::animate(0.3, move) : move();
}

QString ZREmotionKeyBoardView::getAfterDelEmojiStr(const QString& text) {
  if (!text.endsWith(']')) return text;
  const qsizetype open = text.lastIndexOf('[');
  return open >= 0 && Markup::validVEmoji(text.mid(open)) ? text.left(open) : text;
}
