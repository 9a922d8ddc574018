#include "screens/phrase_panel.h"

#include "core/cached_lists.h"
#include "core/reply.h"
#include "kit/button.h"
#include "richtext/emoji_label.h"

static constexpr double chipHeight = 29, gap = 8, panelHeight = 216;

QStringList PhrasePanel::phrases() {
  QStringList phrases;
  const auto all = QJsonObject::fromVariantMap(lists::read(lists::quickInput).toMap());
  for (const QJsonValue& phrase : reply::list(all, "comment"))
    if (!phrase.toString().isEmpty()) phrases << phrase.toString();
  return phrases;
}

PhrasePanel::PhrasePanel(const QStringList& phrases, const std::function<void(const QString&)>& choose)
    : ScrollView({0, 0, kit::screenWidth, panelHeight}) {
  setBackground(kit::look::page);
  QPointF next(gap, gap);
  for (const QString& phrase : phrases) {
    const richtext::RichText text(phrase, width() - 2 * gap - 20,
                                  {.color = kit::look::card, .lines = 1, .fontSize = 14});
    const double wide = text.lastWidth() + 20;
    if (next.x() > gap && next.x() + wide > width() - gap) next = {gap, next.y() + chipHeight + gap};
    auto chip = add<kit::Button>(QRectF(next, QSizeF(wide, chipHeight)), [choose, phrase] { choose(phrase); });
    chip->add<GEmojiLabel>(QPointF(10, (chipHeight - text.height()) / 2), text)->setTouchable(false);
    chip->setBackground(kit::look::accent);
    chip->setCornerRadius(chipHeight / 2);
    next.rx() += wide + gap;
  }
  setContentSize({width(), next.y() + chipHeight + gap});
}
