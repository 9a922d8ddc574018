#include "records/post.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/geometry.h"
#include "kit/text_layout.h"
#include "kit/view.h"
#include "protocol/posts.h"

namespace records {

double Post::getContentHeight() { return (oldheight_ > 0 ? oldheight_ : getCellHeight()) + 45; }

std::shared_ptr<kit::View> Post::topView() {
  if (!topView_) topView_ = makeTopView();
  return topView_;
}

std::vector<Post::TagPlace> Post::placeTags(const QStringList& tags, const TagRow& row) {
  const QFont font = kit::font(row.fontSize);
  std::vector<TagPlace> places;
  TagPlace next{row.left, 0};
  for (const QString& tag : tags) {
    const QString shown = '#' + tag.left(200) + ' ';  // longer ones are cut to the widest in any case
    const double width = std::min(kit::textSize(shown, font).width(), row.widest) + row.gap;
    if (next.x + width >= row.right) next = {row.left, next.row + 1};
    places.push_back(next);
    next.x += width;
  }
  return places;
}

void Post::doPlayOrStop() {
  if (playAudioState == 2) return voice::pause();
  if (playAudioState == 1) return;
  const bool fromTheStart = playtime == 0;
  const QString url = voiceNote().url;
  voice::play(url, playtime, weak_from_this());
  if (fromTheStart && !url.isEmpty() && preferences().getAutoLogin()) addPlayCountToServer();
}

void Post::takeOverVoice() {
  const QString url = voiceNote().url;
  if (!url.isEmpty() && voice::follow(url, weak_from_this())) playAudioState = 2;
}

void Post::changedAudioPlayerState(int state) {
  playAudioState = state;
  if (auto button = btnDelegate.lock()) button->changePlayBtnState(state);
}

void Post::getCurrentTime(double seconds) { playtime = seconds < durationTime ? seconds : 0; }

void Post::addPlayCountToServer() {
  account::work([user = session().userID(),
                 post = voiceNote().postId] { return ZRJsonCenter::vl_addPlacePlayCount(user, post); },
                [me = weak_from_this()](const Reply& answer) {
                  auto post = me.lock();
                  if (post && reply::text(answer.data(), "is_success") == "true") post->updataPlayCount();
                });
}

void Post::updataPlayCount() {
  const VoiceNote note = voiceNote();
  if (note.isCounted == "true") return;
  note.playCount = QString::number(note.playCount.toInt() + 1);
  note.isCounted = "true";
  if (auto button = btnDelegate.lock()) button->updatePlayAudioCount();
}

}  // namespace records
