#pragma once

#include "kit/text_input.h"
#include "profile/open.h"
#include "profile/zr_user_location_controller.h"
#include "screens/zr_action_label.h"
#include "screens/zr_controller.h"

class DetailsForm;
class GImageView;

/// Where the user edits their own profile.
class ZRUserProfileViewController : public ZRController, public ZRAvatarDelegate, public ZRUserLocationDelegate {
 public:
  void rightClick() override;
  void didGetUserCountry(const QString& country, const QString& province, const QString& city) override;

 protected:
  void viewDidLoad() override;

 private:
  using Words = std::vector<std::pair<const char*, const char*>>;  // the server's word, and the key of ours

  void load();
  void getTableView();
  void addAvatar();
  void addNames();
  void addAbout();
  void addBirthday();
  std::shared_ptr<ZRActionLabel> addValue(const char* caption);
  void addChoice(const char* caption, const char* key, const Words&);
  void addResidence();
  void showResidence();
  void addPhoto();
  void chooseBirthday();
  void setBirthday(const QDate&);
  void showCharNum();
  QString whatIsWrong() const;  // the text's key; null: nothing

  QJsonObject profileDict_;                // as it was loaded, and with what was chosen since
  std::shared_ptr<DetailsForm> mainView_;  // null until then
  std::shared_ptr<GImageView> userImageV_;
  std::shared_ptr<kit::TextField> nickNameTF_;
  std::shared_ptr<kit::TextView> aboutTV_;
  std::shared_ptr<kit::Label> charNumL_, sign_;
  std::shared_ptr<ZRActionLabel> birthday_, residence_;
  std::shared_ptr<void> ownNews_;
};
