#pragma once

#include "comments/g_comment_list_cell_data.h"
#include "comments/open.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"
#include "voice/voice.h"

class TalkBar;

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
  void addBar();
  void sendText(const QString&);
  void sendVoice(const voice::Recording&);
  void sent(const Reply&, const QString& text);
  void remove(const QString& commentId);
  void tell() const;

  comments::About about_;
  CommentDataObject answered_;  // without an author: none
  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<TalkBar> bar_;
  int totleCommentNum_;
};
