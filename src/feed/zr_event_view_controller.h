#pragma once

#include <array>

#include "feed/friends_question.h"
#include "screens/base_view_controller.h"

class ZRTab2View;
namespace feed {
class FollowedPage;
class TopicsPage;
}  // namespace feed

/// The home feed: the posts of those whom the user follows, the popular square and the topics, each under its tab.
/// A page is made when it is first shown.
class ZREventViewController : public BaseViewController {
 public:
  enum Tab { Followed, Popular, Topics };

  QString eventid() const;  // the newest followed post; null: none
  void showNewEventIcon();  // there are newer ones
  void freshNewEvent();     // asks for them
  void go2FollowedView() { selectMenu(Followed); }
  void go2Uploads();
  void go2TopicWithClickUrl(const QString& link);
  void selectMenu(Tab);
  void refreshPage() override;
  void changeUser();  // begins afresh, for whoever comes next

 protected:
  void viewDidLoad() override;
  void viewWillDisappear(bool animated) override;

 private:
  std::shared_ptr<feed::FollowedPage> followedPage() const;  // null: it was never shown
  using Page = std::shared_ptr<BaseViewController>;
  void show(Tab);
  Page make(Tab);

  std::shared_ptr<ZRTab2View> topbar_;
  std::array<Page, 3> pages_;
  feed::FriendsQuestion friends_;
  Tab tab_ = Followed;
};
