#pragma once

#include <QVariantMap>

#include "screens/zr_controller.h"
#include "shell/centre_slide.h"

class BaseViewController;
class FanPopView;
class LeftViewController;
class RightViewController;
class ZRMsgNumView;

namespace square {
struct Topic;
}

/// The main screens: pages in the centre, the feed below them all, and a drawer under it on either side. The
/// centre's pages are made when they are first asked for, and kept for the user.
class StructViewController : public ZRController {
 public:
  StructViewController();
  ~StructViewController() override;

  const std::shared_ptr<LeftViewController> leftViewController;
  const std::shared_ptr<RightViewController> rightViewController;
  std::shared_ptr<kit::Navigation> navController;  // the centre

  // The drawers
  void action_go2LeftVC();  // opens the left one, or closes it
  void action_go2FriendVC();
  void popRootLeft();          // back from wherever the user is to the feed, with the left one open
  void restoreViewLocation();  // both close

  // Pages. An open drawer closes over them.
  void jumpHome();
  void jumpUserProfiles(const QString& userId);
  void jumpToMessageAtPage(bool refresh);
  void jumpToMessageNotifyPage(bool refresh);
  void jumpToMessageCommentPage(bool refresh);
  void jumpToMessageGoodPage(bool refresh);
  void jumpToMessagePrivatePage();
  void jumpToVisitorsPage();
  void jumpToSpaecialADPage(const square::Topic&);

  // Badges and news
  void setLeftBtnNum(const QString& count);
  void setRightBtnNum(const QString& count);
  void addPopView(const QVariantMap& fan);  // the newest one; empty: none

  // Posting
  void action_go2CameraVC();
  void cameraFromFile();  // with a picture of the album

  void goBack() override;

 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;

 private:
  static void followAccount();
  void changeUser();
  using Page = std::shared_ptr<BaseViewController>;
  void jumpTo(Page&, Page (*make)(), bool refresh);
  void showPage(const Page&);
  void buildButtons();
  std::shared_ptr<ZRMsgNumView> addSideButton(QRectF, const char* picture, QPointF badge,
                                              void (StructViewController::*tapped)());
  void buildSlide();
  void openOrClose(CentreSlide::Place);
  void uncover(CentreSlide::Place);
  void showStatusBand(bool light);

  Page userProfilesView_, messageAtView_, messageCommentView_, messageGoodView_, messageNotifyView_, visitorsView_,
      privateView_;
  QString profileOf_;
  std::shared_ptr<CentreSlide> slide_;
  std::shared_ptr<kit::View> resetBtn_;  // over the centre while it is aside
  std::shared_ptr<ZRMsgNumView> leftNum_, rightNum_;
  std::shared_ptr<FanPopView> popView_;
  int login_ = 0;
};

namespace shell {

/// The main screens of whoever is signed in; null: nobody is.
std::shared_ptr<StructViewController> structViewController();

}  // namespace shell
