#pragma once

#include "records/news.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// The picture wall: all photographs of one kind, three in a row.
class ZRVellicWallDetailViewController : public PagedScreen {
 public:
  ~ZRVellicWallDetailViewController() override;

  QString superType, picSubType;  // what it shows, in the server's words
  QString viewTitle;

 protected:
  void viewDidLoad() override;
  bool reloadTableWithData(const QString&) override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  void clear();
  void append(const QJsonArray& pictures);
  void hear(const PostNews&);
  void showNoData();

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<QJsonArray> allImageData_;  // since it was last refreshed
  std::shared_ptr<void> listening_;
};
