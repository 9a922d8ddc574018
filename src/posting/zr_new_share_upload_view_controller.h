#pragma once

#include "kit/scroll_view.h"
#include "kit/tasks.h"
#include "posting/draft.h"
#include "screens/zr_controller.h"

class CaptionEditor;
class PlaceRow;
class ShareTargets;
class TagArea;

/// Where a finished picture or clip becomes a post. What is composed stays when
/// the user goes back to the picture.
class ZRNewShareUploadViewController : public ZRController {
 public:
  explicit ZRNewShareUploadViewController(const posting::NewPost&);

  void rightClick() override;  // sends it
  void back() override;

 protected:
  void viewDidLoad() override;
  void viewWillDisappear(bool animated) override;

 private:
  void layOut();
  void keep() const;
  void keepSoon();
  void addPlace(const QString& name);

  const posting::NewPost from_;
  const QString name_;  // of the picture in the upload cache
  const QString user_;
  bool isSent_ = false;
  kit::Delayed keeping_;
  std::shared_ptr<kit::ScrollView> mainView_;
  std::shared_ptr<CaptionEditor> caption_;
  std::shared_ptr<PlaceRow> place_;
  std::shared_ptr<TagArea> tags_;
  std::shared_ptr<ShareTargets> shares_;
  std::shared_ptr<void> keyboard_;
};
