#pragma once

#include <QHash>

#include "messages/message_news.h"
#include "messages/pm_talking_cell.h"
#include "screens/g_table_view_v2.h"
#include "screens/talk_bar.h"
#include "screens/zr_controller.h"

/// The conversation with somebody, the oldest message on top. What is kept on this device shows at once, older
/// messages come when the list is pulled down, new ones by themselves. What the user writes stands there at once;
/// if it can't be sent it says so, and a tap sends it again.
class MessagePrivateDetailViewController : public ZRController, public ExtendableTableViewDelegate {
 public:
  MessagePrivateDetailViewController(const QString& userid, const QString& username);
  ~MessagePrivateDetailViewController() override;

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;
  bool reloadTableWithData(const QString&) override;
  void extscrollViewWillBeginDragging(PagedList&) override;

 private:
  using Row = std::shared_ptr<PMTalkingCell>;
  using Rows = std::vector<Row>;
  enum class Then { Stay, ScrollDown };
  struct Kept;

  void addList();
  void addBar();

  // What is shown
  void showKept(const Kept&);
  void take(const QJsonArray& messages, Then);  // oldest first; known ones are passed over
  void insert(const Rows&, Then);               // in order
  void insertNews(Rows, Then);
  void reload(Then);
  void scrollListToBottom(bool animated = false);

  // The server's part of it
  void getUserData();
  void takePage(const Reply&, Then);

  // What the user writes
  void sendText(const QString&);
  void sendVoice(const voice::Recording&);
  void showVoice();
  void offer(qint64 number);         // what can be done with one that hasn't been sent
  bool goesOutAgain(qint64 number);  // false: it hasn't failed
  void sendAgain(qint64 number);
  void drop(qint64 number);
  Row unsent(qint64 number) const;
  void hear(const MessageNews&);
  void ended(const MessageNews&);

  const QString user_, userid_, username_;
  std::shared_ptr<const Talkers> talkers_;
  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<TalkBar> bar_;
  qint64 comingFrom_ = 0;               // where those begin that are still being laid out; 0: none are
  std::optional<UnsentMessage> voice_;  // on its way; it shows once the server has it, or when that takes long
  kit::Delayed patience_;
  bool writesAtOnce_ = false;
  QHash<qint64, bool> ended_;  // what has been sent since the screen opened, or failed (true)
  std::shared_ptr<void> listening_, hurry_;
};
