#pragma once

#include "kit/view.h"
#include "richtext/rich_text.h"
#include "voice/voice.h"

namespace feed {

class VoiceNoteView;

/// One of a post's latest comments: who said it, and what. A spoken one can be played.
class CommentRow : public kit::View, public ZRPlayAudioDelegate {
 public:
  CommentRow(QRectF frame, const QJsonObject& comment, const richtext::RichText&, std::function<void()> tapped);

  void changedAudioPlayerState(int state) override;
  void getTheAudioPlayer(double duration) override { duration_ = duration; }
  void getCurrentTime(double seconds) override { position_ = seconds; }

 protected:
  void didMoveToWindow() override;

 private:
  void addVoice(double y, const QString& seconds);
  void play();

  QString audio_, id_;
  double duration_ = 0, position_ = 0;
  std::shared_ptr<VoiceNoteView> voice_;
};

}  // namespace feed
