#pragma once

#include <array>

#include "screens/list_delegate.h"
#include "screens/zr_controller.h"

class GTableViewV2;
class ZRTab2View;

/// The drawer right of the centre: whom the user follows, who follows them, and stars.
class RightViewController : public ZRController, public ExtendableTableViewDelegate {
 public:
  void changeFansView();  // shows and marks the new fans, who are no news any more
  void hiddenNew();       // neither is the way to add friends
  void changeUser();      // another account is signed in

 protected:
  void viewDidLoad() override;
  bool reloadTableWithData(const QString& tab) override;
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString& tab) override;
  Job getDataFromWeb(const QJsonObject& request) override;
  bool dataLoadFinished(const Reply&, const QJsonObject& request) override;

 private:
  enum { Follows, Fans, Stars, tabCount };
  struct Tab {
    std::shared_ptr<GTableViewV2> table;
    bool isFresh = true;   // asks for its people when it is next selected
    bool mayBeOld = true;  // the page of last time will do
  };
  void buildTabs();
  void buildButtomView();
  void select(int tab);
  void show(int tab, const QJsonArray& people, bool append);

  std::array<Tab, tabCount> tabs_;
  std::shared_ptr<ZRTab2View> topbar_;
  std::shared_ptr<kit::View> imgNew_;
  QString sinceId_stars_ = "";  // where the next page of stars begins
  int newfansNum_ = 0;          // of the fans to be shown next, from the top
};
