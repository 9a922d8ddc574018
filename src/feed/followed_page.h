#pragma once

#include <QSet>

#include "feed/posts_page.h"
#include "feed/upload_strip.h"

namespace feed {

/// The posts of those whom the user follows, with advertisements above them and people to follow between them.
class FollowedPage : public PostsPage {
 public:
  FollowedPage();
  QString eventid() const;          // of the newest post; null: none
  std::function<void()> on_newest;  // they have just come

  void scrollToTop() { list_->scrollToTop(false); }

 protected:
  Job ask(const Cursor&, const QString&) override;
  ListRows rows() const override;
  void firstPageCame() override;
  void show(const Page&) override;
  void viewDidLoad() override;
  void hear(const PostNews&) override;

 private:
  void hearOfFollow(const QString& user, bool isFollowed);
  void showRowsInPlace();

  QSet<QString> left_;  // not followed any more since the page came
  std::shared_ptr<void> people_;
  std::shared_ptr<records::ListRow> advertisements_, recommendation_;
  std::shared_ptr<PlaceDataObject> noPosts_;
  std::unique_ptr<UploadStrip> strip_;
};

}  // namespace feed
