#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// People with their photographs: stars, popular ones, or those of one interest.
class ZRVellicWallPeopleViewController : public PagedScreen {
 public:
  QString sup_type_str;               // "star" or "hotuser"
  QString catetoryId, titleCatetory;  // or an interest; null: none

 protected:
  void viewDidLoad() override;
  void rightClick() override { list_->refreshTable(false); }
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  std::shared_ptr<GTableViewV2> list_;
};
