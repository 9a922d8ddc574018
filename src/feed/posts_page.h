#pragma once

#include "records/news.h"
#include "records/place_data_object.h"
#include "screens/extendable_table_view_v2.h"
#include "screens/tab_page.h"

namespace feed {

/// A list of posts under its tab. It shows the page kept from last time at once, then the fresh one.
class PostsPage : public screens::TabPage, public ZREventCellDelegate {
 public:
  using Posts = std::vector<std::shared_ptr<PlaceDataObject>>;

  std::function<void()> on_hot_pictures;  // the user asks for them

  const Posts& posts() const { return posts_; }

  // As the screen of its posts
  void updateSinaNum(const QString& count, const QString& placeId, const QString& thirdType) override;
  void go2HotPic() override;
  QJsonArray allPosts() const override;

 protected:
  explicit PostsPage(const QString& savedAs = {}) : savedAs_(savedAs) {}

  virtual ListRows rows() const;  // the posts, and what the page puts between them
  virtual void firstPageCame() {}
  void showRows();
  void addNewest(const std::shared_ptr<PlaceDataObject>&);
  virtual void hear(const PostNews&);
  void removeFromSaved(std::function<bool(const QJsonValue& post)> hasGone);

  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;
  Reader reader(const QString&) override;
  void show(const Page&) override;
  std::optional<double> heightForHeaderInSection(int section, PagedList&) override;
  std::shared_ptr<kit::View> viewForHeaderInSection(int section, PagedList&) override;

  std::shared_ptr<ExtendableTableViewV2> list_;

 private:
  void lookAhead(int row);
  int rowOf(const QString& placeId) const;  // -1: none
  std::shared_ptr<PlaceDataObject> postAt(int row) const;
  void reload(int row);

  Posts posts_;
  const QString savedAs_;
  std::shared_ptr<void> listening_;
  std::shared_ptr<void> ahead_;
  int viewmode_ = -1;  // the rows were measured for
};

}  // namespace feed
