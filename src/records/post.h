#pragma once

#include <QStringList>
#include <vector>

#include "records/list_row.h"
#include "records/post_delegates.h"
#include "richtext/rich_text.h"
#include "voice/voice.h"

namespace records {

/// What the two kinds of post have in common: laid-out texts, a height that is worked out once, and a voice
/// note that is played, resumed and counted. Make it anywhere, use it on the main thread.
class Post : public ListRow, public ZRPlayAudioDelegate, public std::enable_shared_from_this<Post> {
 public:
  richtext::RichText desLab;                    // the caption
  std::vector<richtext::RichText> commentLabs;  // of the first three comments, in their order
  virtual void updateDecLab() = 0;
  virtual void updateCommentLab() = 0;

  virtual double getCellHeight() = 0;                     // works it out again, after comments have changed
  double getContentHeight();                              // with 45 for the header above the row
  void setOldHeight(int height) { oldheight_ = height; }  // 0: work it out when it is next asked for
  double rowHeight() override { return getContentHeight() - 45; }

  struct TagPlace {
    double x = 0;
    int row = 0;
  };

  std::shared_ptr<kit::View> topView();  // the header, made when first asked for
  virtual std::shared_ptr<kit::View> createEventCell() = 0;
  std::shared_ptr<kit::View> rowView() override { return createEventCell(); }

  std::weak_ptr<kit::View> parent;                 // the view that shows the post now
  std::weak_ptr<ZREventCellDelegate> cell_parent;  // and its screen
  std::weak_ptr<EventCellPlayBtnDelegate> btnDelegate;

  /// Keeps a view alive while an action sheet of it is open, though its list may have dropped it.
  void setAction(std::shared_ptr<kit::View> cell) { cellTemp_ = std::move(cell); }
  void deleteAct() { cellTemp_.reset(); }

  // The voice note
  int playAudioState = 0;  // 0 idle, 1 loading, 2 playing
  double playtime = 0;     // where the next play begins
  double durationTime = 0;
  void doPlayOrStop();
  void takeOverVoice();  // from an older record of the same post, which a list has replaced while it played
  void changedAudioPlayerState(int state) override;
  void getTheAudioPlayer(double duration) override { durationTime = duration; }
  void getCurrentTime(double seconds) override;

 protected:
  struct VoiceNote {
    const QString &url, &postId;
    QString &playCount, &isCounted;
  };
  virtual VoiceNote voiceNote() = 0;
  virtual std::shared_ptr<kit::View> makeTopView() = 0;

  /// Lays tags out in rows: where each begins, and in which row.
  struct TagRow {
    double fontSize, widest, left, right, gap;
  };
  static std::vector<TagPlace> placeTags(const QStringList& tags, const TagRow&);

  std::shared_ptr<kit::View> cellTemp_;

 private:
  void addPlayCountToServer();
  void updataPlayCount();

  std::shared_ptr<kit::View> topView_;
  int oldheight_ = 0;
};

}  // namespace records
