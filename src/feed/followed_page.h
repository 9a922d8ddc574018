#pragma once

#include "feed/posts_page.h"
#include "feed/upload_strip.h"

namespace feed {

/// The posts of those whom the user follows, with advertisements above them and people to follow between them.
class FollowedPage : public PostsPage {
 public:
  FollowedPage();
  QString eventid() const;          // of the newest post; null: none
  std::function<void()> on_newest;  // they have just come

  // The user's new posts
  UploadStrip& strip() { return *strip_; }
  void uploadBegins(const kit::Picture&, ZRUploadCell::Look);
  void uploadEnds(bool success, const QString& name, const QJsonObject& post);

 protected:
  Job ask(const Cursor&, const QString&) override;
  ListRows rows() const override;
  void firstPageCame() override;
  void show(const Page&) override;
  void viewDidLoad() override;

 private:
  std::shared_ptr<records::ListRow> advertisements_, recommendation_;
  std::shared_ptr<PlaceDataObject> noPosts_;
  std::unique_ptr<UploadStrip> strip_;
};

}  // namespace feed
