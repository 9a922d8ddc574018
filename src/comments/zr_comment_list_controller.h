#pragma once

#include "comments/g_comment_list_cell_data.h"
#include "comments/open.h"
#include "protocol/json_request.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"
#include "voice/voice.h"

class TalkBar;
class UnsentVoice;

/// Everything that was said about a post, the newest first, and a bar to join in.
class ZRCommentListController : public PagedScreen, public GCommentListDelegate {
 public:
  explicit ZRCommentListController(const comments::About&);

  void doClickReplay(const QJsonObject& comment) override;
  void didSelectRow(int row, PagedList&) override;
  void extscrollViewWillBeginDragging(PagedList&) override;

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;
  Job ask(const Cursor&, const QString& list) override;
  Reader reader(const QString& list) override;
  void show(const Page&) override;
  void failed(const Reply&, PagedList&) override;

 private:
  /// What the user says: a text, or a voice and whom it mentions.
  struct Said {
    QString text;
    ZRJSONRequest::Recording voice;
    int seconds = 0;  // 0: it was typed
    CommentDataObject answered;
  };
  /// What was left behind on this page unsent, for the next visit.
  struct Draft {
    QString text;
    std::optional<Said> voice;
    CommentDataObject answered;
  };
  static QHash<QString, Draft>& drafts();  // by post
  void keepDraft();
  void lookForUnsent(const QJsonArray& newest);

  void addBar();
  void placeAbove(double bar);
  void say(const Said&);
  std::function<Reply()> sending(const Said&) const;
  void sent(const Reply&, const Said&);
  void keepVoice(const std::optional<Said>&);
  void remove(const QString& commentId);
  void tell() const;

  comments::About about_;
  CommentDataObject answered_;  // without an author: none
  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<TalkBar> bar_;
  std::shared_ptr<UnsentVoice> unsent_;
  std::optional<Said> unsentVoice_;
  bool hasUnsent_ = false;  // sent when the program ended; the newest comments will tell whether it arrived
  int totleCommentNum_;
};
