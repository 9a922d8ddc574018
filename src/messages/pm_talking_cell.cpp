#include "messages/pm_talking_cell.h"

#include <limits>

#include "core/session_info.h"
#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/label.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "richtext/emoji_label.h"
#include "screens/play_button.h"
#include "screens/zr7_head_view.h"

namespace {

constexpr double top = 10, margin = 10, avatar = 45, inset = 20, widest = 194;
constexpr double noteTop = 8, noteHeight = 15, textTop = noteTop + noteHeight + 3;  // in the bubble

/// What lies in the list, and shows one message after another.
class TalkRow : public kit::View {
 public:
  TalkRow()
      : View({0, 0, kit::screenWidth, 0}),
        head_(add<ZR7HeadView>(QRectF(0, top, avatar, avatar))),
        bubble_(add<kit::Control>()),
        note_(bubble_->add<kit::Label>(QRectF(), QString(), kit::font(12))),
        text_(bubble_->add<GEmojiLabel>()) {
    bubble_->setFlattened(true);
  }

  void show(const std::shared_ptr<PMTalkingCell>& row) {
    const bool isMine = row->isMine();
    const UserDataObject& who = isMine ? row->talkers->myself : row->talkers->other;
    setFrame({0, 0, width(), double(row->getCellHeight())});
    head_->setFrame({isMine ? width() - margin - avatar : margin, top, avatar, avatar});
    head_->setHeadData(who.thumbnail_url, {}, who.userId);

    const double noteWidth = kit::textSize(row->note(), kit::font(12)).width();
    const double wide = std::max(row->isVoice() ? PlayButton::size.width() : row->text().usedWidth(), noteWidth);
    const double all = wide + 2 * inset;
    bubble_->setBackground(kit::Picture::named(isMine ? "message_bubble_right.png" : "message_bubble_left.png"));
    bubble_->setFrame({isMine ? head_->x() - all : margin + avatar, top, all, height() - top - 6});
    note_->setText(row->note());
    note_->setColor(row->hasFailed ? kit::look::alarm : kit::look::secondText);
    note_->setFrame({isMine ? all - inset - noteWidth : inset, noteTop, noteWidth, noteHeight});
    text_->setHidden(row->isVoice());
    text_->setRichText(row->text());
    text_->setFrame({{inset, textTop}, row->text().size()});
    setTap(*row);
  }

 private:
  /// Anywhere on the bubble it plays the voice, or asks what to do with what has failed.
  void setTap(const PMTalkingCell& row) {
    if (play_) std::exchange(play_, nullptr)->removeFromSuperview();
    const PMTalkingDataObject& message = row.talkingCellData;
    if (row.isVoice())
      play_ = bubble_->add<PlayButton>(QPointF(inset, textTop), message.audio_path, message.audio_length);
    if (play_) play_->setTouchable(false);
    const bool isThere = play_ && !row.number;  // nobody can hear it before it is sent
    bubble_->on_tap = row.hasFailed ? row.on_failed : isThere ? play_->on_tap : nullptr;
  }

  const std::shared_ptr<ZR7HeadView> head_;
  const std::shared_ptr<kit::Control> bubble_;
  const std::shared_ptr<kit::Label> note_;
  const std::shared_ptr<GEmojiLabel> text_;
  std::shared_ptr<PlayButton> play_;
};

QJsonObject written(const UnsentMessage& message, const QString& by) {
  const bool isVoice = message.audioLength > 0;
  return {{"id", "0"},
          {"sender_id", by},
          {"receiver_id", message.receiverId},
          {"content", message.content},
          {"is_read", "True"},
          {"is_audio", isVoice ? "1" : "0"},
          {"audio_length", QString::number(message.audioLength)}};
}

}  // namespace

std::shared_ptr<const Talkers> Talkers::with(const QString& userId, const QString& userName,
                                             UserDataObject known) {
  auto both = std::make_shared<Talkers>();
  both->myself.userId = session().userID();
  both->myself.display_name = session().userName();
  both->myself.thumbnail_url = session().thumbnailUrl();
  both->other = std::move(known);
  if (both->other.userId.isEmpty()) both->other.userId = userId;
  if (both->other.display_name.isEmpty()) both->other.display_name = userName;
  return both;
}

PMTalkingCell::PMTalkingCell(const QJsonObject& message, std::shared_ptr<const Talkers> who)
    : GDataObjectV2(message), talkingCellData(message), talkers(std::move(who)), place(messages::place(message)) {
  text_ =
      richtext::RichText(talkingCellData.content, widest, {.color = kit::look::text, .lines = 20, .fontSize = 14});
}

PMTalkingCell::PMTalkingCell(const UnsentMessage& message, std::shared_ptr<const Talkers> who)
    : PMTalkingCell(written(message, who->myself.userId), who) {
  place = std::numeric_limits<qint64>::max();
  number = message.number;
  hasFailed = message.hasFailed;
}

QString PMTalkingCell::note() const {
  return hasFailed ? kit::localized("TKN_MESSAGE_SEND_AGAIN") : talkingCellData.create_time;
}

int PMTalkingCell::getCellHeight() {
  return int(top + textTop + (isVoice() ? PlayButton::size.height() + 2 : text_.height()) + 15);
}

std::shared_ptr<kit::View> PMTalkingCell::createCell() {
  auto view = kit::make<TalkRow>();
  view->show(kit::self(this));
  return view;
}

bool PMTalkingCell::changeSubView(kit::View& content) {
  const auto& views = content.subviews();
  const auto bubble = views.empty() ? nullptr : std::dynamic_pointer_cast<TalkRow>(views.front());
  if (bubble) bubble->show(kit::self(this));
  return bubble != nullptr;
}
