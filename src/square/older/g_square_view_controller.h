#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// The older square by its sections.
class GSquareViewController : public PagedScreen {
 public:
  /// Opens the wall that an entry of the square stands for: 10 to 22, others none.
  static void itemCicked(int tag, const QString& title);

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override { return true; }
  void show(const Page&) override;
  void leftClick() override;
  void rightClick() override { list_->refreshTable(false); }

 private:
  std::shared_ptr<GTableViewV2> list_;
};
