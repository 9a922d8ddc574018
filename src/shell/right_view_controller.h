#pragma once

#include <array>

#include "screens/paged_screen.h"

class GTableViewV2;
class ZRTab2View;

/// The drawer right of the centre: whom the user follows, who follows them, and stars.
class RightViewController : public PagedScreen {
 public:
  void changeFansView();  // shows and marks the new fans, who are no news any more
  void hiddenNew();       // neither is the way to add friends
  void changeUser();      // another account is signed in

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString& tab) override;
  void show(const Page&) override;

 private:
  enum { Follows, Fans, Stars, tabCount };
  struct Tab {
    std::shared_ptr<GTableViewV2> table;
    bool isFresh = true;  // asks for its people when it is next selected
  };
  void buildTabs();
  void buildButtomView();
  void select(int tab);
  void hearOfFollow(const QString& user, bool isFollowed);

  std::array<Tab, tabCount> tabs_;
  std::shared_ptr<ZRTab2View> topbar_;
  std::shared_ptr<kit::View> imgNew_;
  std::shared_ptr<void> listening_;
  int newfansNum_ = 0;  // of the fans to be shown next, from the top
};
