#pragma once

#include "records/news.h"
#include "screens/banner_item.h"
#include "screens/g_table_view_v2.h"
#include "screens/tab_page.h"

namespace feed {

/// The latest photographs that have a topic, or those of one topic, under the banners that announce some. A tap
/// leads to the post and pages through all of them.
class TopicsPage : public screens::TabPage {
 public:
  void go2TopicWithClickUrl(const QString& link);  // its topic; none: all
  void refreshPage() override;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  void append(const QJsonArray& pictures);
  void hear(const PostNews&);
  void showHead();
  void loadBanners();
  void open(const BannerItem&) const;
  void choose(const QString& topic);

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<QJsonArray> pictures_ = std::make_shared<QJsonArray>();  // the rows look into it
  QString topic_;
  QJsonArray banners_;
  std::shared_ptr<void> listening_;
};

}  // namespace feed
