#pragma once

#include "feed/posts_page.h"

namespace feed {

/// The posts of those whom the user follows, with advertisements above them and people to follow between them.
class FollowedPage : public PostsPage {
 public:
  FollowedPage();
  QString eventid() const;          // of the newest post; null: none
  std::function<void()> on_newest;  // they have just come

 protected:
  Job ask(const Cursor&, const QString&) override;
  ListRows rows() const override;
  void firstPageCame() override;
  void show(const Page&) override;

 private:
  std::shared_ptr<records::ListRow> advertisements_, recommendation_;
  std::shared_ptr<PlaceDataObject> noPosts_;
};

}  // namespace feed
