#pragma once

#include "messages/g_mail_cell_data.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// One kind of reminders. The server keeps them all in one list; each page asks it to leave the others out.
class ReminderPage : public PagedScreen {
 protected:
  struct About {
    const char* title;
    QByteArray kinds;     // as the server numbers them
    const char* savedAs;  // the name under which the first page is kept
    const char *emptyPicture, *emptyText;
  };
  explicit ReminderPage(const About& about) : about_(about) {}

  void viewDidLoad() override;
  bool reloadTableWithData(const QString& list) override;
  Job ask(const Cursor&, const QString&) override;
  Reader reader(const QString&) override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;

 private:
  void remove(const QString& reminderId);

  const About about_;
  std::shared_ptr<GTableViewV2> list_;
};

struct MessageAtViewController : ReminderPage {  // mentions
  MessageAtViewController()
      : ReminderPage({"TKN_LEFT_ATME", "4", "at7Messagev2", "message_nodata_at", "TKN_MESSAGE_NODATA_AT"}) {}
};
struct MessageGoodViewController : ReminderPage {  // likes
  MessageGoodViewController()
      : ReminderPage({"TKN_LEFT_GOOD", "0", "good7Messagev2", "message_nodata_good", "TKN_MESSAGE_NODATA_GOOD"}) {}
};
struct MessageCommentViewController : ReminderPage {
  MessageCommentViewController()
      : ReminderPage({"TKN_LEFT_COMMENT", "26", "Comment7Messagev2", "message_nodata_comment",
                      "TKN_MESSAGE_NODATA_COMMENT"}) {}
};
struct MessageNotifyViewController : ReminderPage {  // followers, and what the network has to say
  MessageNotifyViewController()
      : ReminderPage({"TKN_LEFT_NOTIFY", "135789", "notify7Messagev2", "message_nodata_nodify",
                      "TKN_MESSAGE_NODATA_NODIFY"}) {}
};
