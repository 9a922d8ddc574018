#include "comments/unsent_voice.h"

#include "kit/label.h"
#include "kit/text_table.h"

using kit::localized;

UnsentVoice::UnsentVoice(int seconds, std::function<void()> again, std::function<void()> drop)
    : View({0, 0, kit::screenWidth, high}) {
  setBackground(kit::look::card);
  add<View>(QRectF(0, 0, width(), 0.5))->setBackground(kit::look::hairline);
  const QString text = localized("TKN_VOICE_UNSENT").replace("%d", QString::number(seconds));
  add<kit::Label>(QRectF(10, 0, 192, high), text, kit::font(12), kit::look::alarm);
  auto retry = add<kit::Button>(QRectF(202, 0, 74, high), std::move(again));
  retry->setTitle(localized("TKN_TRY_AGAIN"));
  retry->setFont(kit::font(13, true));
  retry->setTitleColor(kit::look::accent);
  add<kit::Button>(QRectF(276, 0, 44, high), std::move(drop))->setImage(kit::Picture::named("unsent_drop.png"));
}
