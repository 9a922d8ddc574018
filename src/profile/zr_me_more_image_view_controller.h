#pragma once

#include "records/news.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// Photographs of one of somebody's days, or those that they like or keep.
class ZRMeMoreImageViewController : public PagedScreen {
 public:
  QString userId;
  QString fromDate;  // "20240507"; null: the list that `listCmd` brings
  QString listCmd;   // "v2_user_goodlist" or "v2_user_getfavorites"
  QString topTitle, noDataTitle;

  void rightClick() override;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  void hear(const PostNews&);

  std::shared_ptr<GTableViewV2> meMoreTable_;
  std::shared_ptr<QJsonArray> allImageData_ = std::make_shared<QJsonArray>();
  std::shared_ptr<void> listening_;
};
