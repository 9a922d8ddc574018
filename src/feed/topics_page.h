#pragma once

#include "feed/posts_page.h"

namespace feed {

/// The latest posts that have a topic, or those of one topic, under the banners that announce some.
class TopicsPage : public PostsPage {
 public:
  void go2TopicWithClickUrl(const QString& link);  // its topic; none: all
  void refreshPage() override;

 protected:
  Job ask(const Cursor&, const QString&) override;
  void viewDidLoad() override;

 private:
  void showHead();
  void loadBanners();
  void choose(const QString& topic);

  QString topic_;
  QJsonArray banners_;
};

}  // namespace feed
