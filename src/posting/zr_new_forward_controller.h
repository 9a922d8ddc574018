#pragma once

#include "kit/scroll_view.h"
#include "posting/open.h"
#include "screens/zr_action_view_controller.h"

class CaptionEditor;
class ShareTargets;

/// Passes a post on to outside services, with a comment if the user likes. It is sent in the background.
class ZRNewForwardController : public ZRActionViewController {
 public:
  explicit ZRNewForwardController(const posting::Forward& post) : post_(post) {}

  void rightClick() override;  // sends it

 protected:
  void viewDidLoad() override;

 private:
  void addCommentSwitch();
  void addNewEvent(const QStringList& services);
  void shareWithMessenger();

  const posting::Forward post_;
  bool sendCmt_ = true;
  std::shared_ptr<kit::ScrollView> mainView_;
  std::shared_ptr<CaptionEditor> comment_;
  std::shared_ptr<ShareTargets> shares_;
  std::shared_ptr<void> keyboard_;
};
