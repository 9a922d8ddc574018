#pragma once

#include "invite/open.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// Where to find people to follow: by name, from elsewhere, nearby, popular, and those who like the same things.
class GAddFriendsViewController : public PagedScreen {
 public:
  void rightClick() override { invite::openInvitePage(); }

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override { return true; }
  void show(const Page&) override;

 private:
  std::shared_ptr<kit::View> getTableHeaderView();
  void addFriendView();

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<kit::View> imgNew_;
};
