#pragma once

#include <array>

#include "kit/web_view.h"
#include "screens/g_table_view_v2.h"
#include "screens/older/zr_tab_view.h"
#include "screens/paged_screen.h"
#include "screens/zr_msg_num_view.h"

/// The older message centre: reminders, likes and conversations, each behind its tab. A row is deleted with a
/// swipe.
class ZRMessageViewController : public PagedScreen {
 public:
  enum Tab { Remind, Good, Private, tabCount, Web = tabCount };  // the web page has no tab: a push asks for it

  void zrTabViewChoose(int tab);
  void refreshPage() override;  // something new has come in
  void updateAllNum();

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString& list) override;
  Reader reader(const QString& list) override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;
  std::optional<kit::TableView::Edit> editingStyleForRow(int row) override;
  void commitEditingStyle(kit::TableView::Edit, int row) override;

 private:
  GTableViewV2& open(int tab);  // makes its list when it is first shown
  std::shared_ptr<kit::View> makeHeader();
  void remove(int tab, const std::shared_ptr<GDataObjectV2>&);
  void showWebPage();

  std::shared_ptr<ZRTabView> tabView_;
  std::array<std::shared_ptr<GTableViewV2>, tabCount> lists_;
  std::array<std::shared_ptr<ZRMsgNumView>, tabCount> nums_;
  std::shared_ptr<kit::WebView> webPage_;
  int shown_ = Remind;
};
