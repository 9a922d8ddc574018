#pragma once

#include "feed/posts_page.h"

class AdvertisementRow;

namespace feed {

/// The posts of those whom the user follows, with advertisements above them and people to follow between them.
class FollowedPage : public PostsPage {
 public:
  FollowedPage();
  QString eventid() const;          // of the newest post; null: none
  std::function<void()> on_newest;  // they have just come

 protected:
  Job ask(const QString& sinceId) override;
  ListRows rows() const override;
  void firstPageCame() override;

 private:
  void showAdvertisements();

  std::shared_ptr<AdvertisementRow> advertisements_;
  std::shared_ptr<PlaceDataObject> noPosts_;
};

}  // namespace feed
