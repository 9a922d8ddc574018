#pragma once

#include "kit/button.h"
#include "profile/user_page.h"
#include "records/place_data_object.h"
#include "screens/extendable_table_view_v2.h"
#include "screens/g_table_view_v2.h"

class OlderPageHeader;

/// A person's older page: the same photographs by day, or as whole posts, and a bar of what one does with the
/// person.
class ZRNewMeViewController : public UserPage, public ZREventCellDelegate {
 public:
  ~ZRNewMeViewController() override;

  bool isMainScreen = false;  // one of the older ones: settings in place of a way back

  void leftClick() override;
  void rightClick() override;
  QJsonArray allPosts() const override;

 protected:
  void viewDidLoad() override;
  bool reloadTableWithData(const QString&) override;
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString&) override;
  Job ask(const Cursor&, const QString&) override;
  Reader reader(const QString&) override;
  void show(const Page&) override;
  void failed(const Reply&, PagedList&) override;
  std::optional<double> heightForHeaderInSection(int section, PagedList&) override;
  std::shared_ptr<kit::View> viewForHeaderInSection(int section, PagedList&) override;
  void extScrollViewDidScroll(PagedList&) override;
  void updateUserInfo() override;
  void hear(const OwnNews&) override;

 private:
  void changeModel();
  void showHeader();
  void modifyProfile();
  void touchAvatar();
  void buildActionBar();
  void sendMessage();
  void hearOfPost(const PostNews&);
  PagedList& shown() const;
  bool isLoading() const;

  std::shared_ptr<OlderPageHeader> header_;
  std::shared_ptr<GTableViewV2> peopleTable_;
  std::shared_ptr<ExtendableTableViewV2> bigImageModelTableView_;
  std::shared_ptr<QJsonArray> days_;
  std::vector<std::shared_ptr<PlaceDataObject>> posts_;
  std::shared_ptr<kit::Label> titLabel_, locationLabel_;
  std::shared_ptr<kit::View> actionBar_;
  bool isBig_ = false;
  std::shared_ptr<void> news_;
};
