#pragma once

#include "messages/older/zr_msg_detail_cell.h"
#include "screens/g_table_view_v2.h"
#include "screens/talk_bar.h"
#include "screens/zr_controller.h"

/// The older screen of a conversation: it keeps nothing on this device and doesn't look for news. A button above
/// the messages brings older ones.
class ZRMsgDetailViewController : public ZRController, public ExtendableTableViewDelegate {
 public:
  ZRMsgDetailViewController(const QString& userid, const QString& username);

 protected:
  void viewDidLoad() override;
  void rightClick() override;
  bool reloadTableWithData(const QString&) override;
  void extscrollViewWillBeginDragging(PagedList&) override { bar_->rest(); }

 private:
  void load(int offset);
  void show(const MessageConversationDataObject&, bool isFirst);
  void hideMoreButton(bool hide);
  void scrollListToBottom();
  void sendText(const QString&);

  const QString userid_, username_;
  std::shared_ptr<const Talkers> talkers_;
  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<TalkBar> bar_;
  std::vector<std::shared_ptr<ZRMsgDetailCell>> sending_;  // the server may not know them yet
};
