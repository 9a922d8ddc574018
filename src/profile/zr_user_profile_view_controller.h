#pragma once

#include "kit/text_input.h"
#include "profile/open.h"
#include "screens/zr_action_label.h"
#include "screens/zr_controller.h"

class DetailsForm;
class GImageView;

/// Where the user edits their own profile.
class ZRUserProfileViewController : public ZRController, public ZRAvatarDelegate {
 public:
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void load();
  void getTableView();
  void addAvatar();
  void addNames();
  void addAbout();
  void addBirthday();
  void addPhoto();
  void chooseBirthday();
  void setBirthday(const QDate&);
  void showCharNum();
  QString whatIsWrong() const;  // the text's key; null: nothing

  QJsonObject profileDict_;                // as it was loaded, and with the new birthday
  std::shared_ptr<DetailsForm> mainView_;  // null until then
  std::shared_ptr<GImageView> userImageV_;
  std::shared_ptr<kit::TextField> nickNameTF_;
  std::shared_ptr<kit::TextView> aboutTV_;
  std::shared_ptr<kit::Label> charNumL_, sign_;
  std::shared_ptr<ZRActionLabel> birthday_;
  std::shared_ptr<void> ownNews_;
};
