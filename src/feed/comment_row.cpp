#include "feed/comment_row.h"

#include "core/account.h"
#include "core/reply.h"
#include "core/utilities.h"
#include "feed/voice_note_view.h"
#include "kit/button.h"
#include "kit/self.h"
#include "protocol/comments.h"
#include "records/comment_data_object.h"
#include "records/fields.h"
#include "richtext/emoji_label.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

namespace feed {

constexpr double textLeft = 60, textRight = 301, textTop = 22;

CommentRow::CommentRow(QRectF frame, const QJsonObject& comment, const richtext::RichText& text,
                       std::function<void()> tapped)
    : View(frame), audio_(reply::text(comment, "audio")), id_(reply::text(comment, "id")) {
  setBackground(kit::look::card);
  setFlattened(!records::isAboveZero(reply::text(comment, "audio_length")));
  const CommentDataObject known(comment, true);
  screens::buildBlankBtn(*this, std::move(tapped));
  add<ZR7HeadView>(QRectF(19, 7, 32, 32))->setHeadData(known.user.thumbnail_url, {}, known.user.userId);
  const QString age = records::age(known.create_time);
  const double ageWidth = ZRUtilities::getTxtLength(age, 10, 100), ageLeft = textRight - ageWidth;
  add<kit::Label>(QRectF(ageLeft, 6, ageWidth, 16), age, kit::font(10), kit::look::hint);
  const QRectF name(textLeft, 6, ageLeft - textLeft - 8, 16);
  add<kit::Label>(name, known.user.display_name, kit::font(12, true));
  const bool hasText = !text.isNull() && !text.text().isEmpty();
  if (hasText) add<GEmojiLabel>(QPointF(textLeft, textTop), text);
  const QString seconds = reply::text(comment, "audio_length");
  if (records::isAboveZero(seconds)) addVoice(textTop + (hasText ? text.height() : 0), seconds);
}

void CommentRow::addVoice(double y, const QString& seconds) {
  voice_ = add<VoiceNoteView>(QPointF(textLeft, y), seconds, [this] { play(); });
}

void CommentRow::play() {
  voice::toggle(audio_, kit::self(this));
  account::work([id = id_] { return ZRJsonCenter::vl_addCommentPlacePlayCount(id); }, [](const Reply&) {});
}

void CommentRow::changedAudioPlayerState(int state) {
  if (!voice_) return;
  voice_->showState(state);
  voice_->showPlayed(position_, duration_);
}

/// A row that is built anew while its clip plays goes on showing it.
void CommentRow::didMoveToWindow() {
  if (voice_ && phoneWindow()) voice::follow(audio_, kit::self(this));
}

}  // namespace feed
