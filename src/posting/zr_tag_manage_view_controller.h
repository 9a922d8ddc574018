#pragma once

#include "kit/scroll_view.h"
#include "kit/text_input.h"
#include "posting/open.h"
#include "screens/zr_controller.h"

/// The user's tags, for new posts or for the square, to add to and to delete from.
class ZRTagManageViewController : public ZRController {
 public:
  ZRTagManageViewController(posting::Tags, std::function<void()> setNewTag);
  void back() override;

 protected:
  void viewDidLoad() override;

 private:
  void addInput();
  void initTagView();
  void addTag();
  void tagAdded(const QString&, const Reply&);
  void deleteTag(const QString&);
  void tagDeleted(const QString&, const Reply&);
  bool isAccepted(const Reply&) const;

  const bool isSquareMyTag_;
  const std::function<void()> setNewTag_;
  QStringList customTags_;  // the newest first
  std::shared_ptr<kit::TextField> inputField_;
  std::shared_ptr<kit::ScrollView> mainView_;
};
