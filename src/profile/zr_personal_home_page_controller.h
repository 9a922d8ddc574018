#pragma once

#include "profile/user_page.h"
#include "records/news.h"
#include "screens/g_table_view_v2.h"

class HomePageHeader;

/// A person's home page: who they are, above their photographs by day or in a grid, or those that the signed-in
/// user keeps or likes.
class ZRPersonalHomePageController : public UserPage {
 public:
  ZRPersonalHomePageController();
  ~ZRPersonalHomePageController() override;

  bool isHaveTopView = true;  // a bar of its own

  void rightClick() override;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString& list) override;
  void show(const Page&) override;
  void updateUserInfo() override;
  void hear(const OwnNews&) override;

 private:
  enum Kind { Calendar, Photos, Favorites, Liked };  // the last two: others' photographs
  struct Layout {
    std::shared_ptr<GTableViewV2> list;
    std::shared_ptr<QJsonArray> all = std::make_shared<QJsonArray>();  // days, or pictures
    bool isLoaded = false;
    int total = 0;  // as the server counts them
  };

  void buildTopView();
  void tableChange(int layout);
  void append(Kind, const QJsonArray&);
  void hearOfNewPost();
  std::shared_ptr<GDataObjectV2> noPhotos(Kind) const;
  void hearOfPost(const PostNews&);
  void changeNumPhoto();

  std::shared_ptr<HomePageHeader> header_;
  std::shared_ptr<kit::Label> titLabel_;
  std::shared_ptr<kit::Button> moreButton_;
  std::vector<Layout> layouts_;
  int selDex_ = Calendar;
  std::shared_ptr<void> posts_;
};
