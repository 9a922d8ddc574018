#pragma once

#include "feed/tab_page.h"
#include "records/place_data_object.h"
#include "screens/extendable_table_view_v2.h"

namespace feed {

/// A list of posts under its tab. It shows the page kept from last time at once, then the fresh one.
class PostsPage : public TabPage,
                  public ExtendableTableViewDelegate,
                  public ZREventCellDelegate,
                  public uploadEventViewDelegate {
 public:
  using Posts = std::vector<std::shared_ptr<PlaceDataObject>>;

  std::function<void()> on_hot_pictures;                                           // the user asks for them
  std::function<void(const QString& placeId, bool isGood, int goodNum)> on_liked;  // or no longer

  void refreshPage() override;
  void showLiked(const QString& placeId, bool isGood, int goodNum);  // somewhere else
  const Posts& posts() const { return posts_; }

  // As the screen of its posts
  void doDelPlace(const QString& placeId) override;
  void updateComments(const QString& placeId, const QJsonArray& comments, int commentNum, int forwordNum,
                      int goodNum) override;
  void updateSinaNum(const QString& count, const QString& placeId, const QString& thirdType) override;
  void go2HotPic() override;
  void uploadEventViewData(const QString& placeId, bool isGood, int goodNum) override;
  void upcommentList(const QJsonArray& comments, const QString& placeId) override;

 protected:
  explicit PostsPage(const QString& savedAs = {}) : savedAs_(savedAs) {}

  /// The job that asks the server; after the first page with the cursor that came with the last one.
  virtual Job ask(const QString& sinceId) = 0;
  virtual ListRows rows() const;  // the posts, and what the page puts between them
  virtual void firstPageCame() {}
  void showRows();
  void startAnew();  // other posts are wanted now, whatever is still loading

  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;
  Job getDataFromWeb(const QJsonObject& request) override;
  bool dataLoadFinished(const Reply&, const QJsonObject& request) override;

  bool reloadTableWithData(const QString&) override;
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString& contentType) override;
  std::optional<double> heightForHeaderInSection(int section, PagedList&) override;
  std::shared_ptr<kit::View> viewForHeaderInSection(int section, PagedList&) override;

  std::shared_ptr<ExtendableTableViewV2> list_;

 private:
  struct Page {
    Posts posts;
    QString sinceId;
    bool hasMore = false;
  };
  static Page read(const QJsonValue& data);  // on a worker: it lays out every text
  void openSaved();
  void failed(const Reply&, bool isFurther);
  void show(Page, bool isFurther);
  void lookAhead(int row);
  int rowOf(const QString& placeId) const;  // -1: none
  std::shared_ptr<PlaceDataObject> postAt(int row) const;
  void reload(int row);

  const QString savedAs_;
  Posts posts_;
  QString sinceId_;
  int viewmode_ = -1;  // the rows were measured for
  int turn_ = 0;       // counts the first pages asked for; what comes for an older one is dropped
  std::shared_ptr<void> ahead_;
};

}  // namespace feed
