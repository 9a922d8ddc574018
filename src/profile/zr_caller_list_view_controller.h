#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// Who has looked at the user's page.
class ZRCallerListViewController : public PagedScreen {
 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;

 private:
  std::shared_ptr<GTableViewV2> peopleTable_;
};
