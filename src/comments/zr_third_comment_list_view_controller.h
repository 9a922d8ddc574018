#pragma once

#include "comments/g_comment_list_cell_data.h"
#include "comments/open.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

class TalkBar;

/// What was said about a post on an outside service. The user's own account there carries the answers.
class ZRThirdCommentListViewController : public PagedScreen, public GCommentListDelegate {
 public:
  explicit ZRThirdCommentListViewController(const comments::Outside&);

  void back() override;
  void doClickReplay(const QJsonObject& comment) override;
  void doClickHeadPic(const QJsonObject& comment) override;
  void extscrollViewWillBeginDragging(PagedList&) override;

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;
  Job ask(const Cursor&, const QString& list) override;
  Reader reader(const QString& list) override;
  void show(const Page&) override;

 private:
  bool isSina() const { return about_.service == "sina"; }
  void askToLink();
  void send(const QString& text);
  void closeReply();
  void endListAt(double bottom);

  comments::Outside about_;
  int sinaTotalNum_;
  QJsonObject replayCellData_;
  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<TalkBar> bar_;  // while a comment is answered
};
