#pragma once

#include "kit/image_view.h"
#include "kit/text_input.h"
#include "profile/open.h"
#include "signup/open.h"
#include "signup/zr_regist_phone1_view_controller.h"

class GImageView;

/// Name, gender, birthday and a photograph: the last step of signing up, or what a login lacks. It ends in the
/// main screens.
class ProfileStep : public ZRRegistPhone1ViewController, public ZRAvatarDelegate {
 public:
  explicit ProfileStep(const signup::NewAccount& account) : account_(account) {}
  explicit ProfileStep(const signup::UnfinishedLogin& login) : loginDict_(login) {}

  void didUploadIcon(const QImage&) override;
  QString uploadSession() const override { return sessionId(); }

 protected:
  void build() override;
  void action_next() override;

 private:
  struct Basics {
    QString name, gender, birthday, password;
    bool operator==(const Basics&) const = default;
  };
  bool choosesPassword() const { return !loginDict_ && account_.l_passWord.isEmpty(); }
  QString sessionId() const;
  void addAvatar();
  void addSexButtons(kit::View& card, QRectF place);
  void addSexButton(kit::View& card, QPointF at, const char* sex, const char* picture);
  void showService();

  void action_clickSexBtn(const QString& sex);
  void action_getBirthDay();
  void action_getUserHead();

  void commintBasicMsg(const Basics&);
  void enter();
  void updateLoginInfo(const QString& avatar);

  signup::NewAccount account_;
  std::optional<signup::UnfinishedLogin> loginDict_;
  std::optional<Basics> saved_;  // the server has them
  QString sexTitle_ = "M";
  bool hasClickedSex_ = false, hasNewAvatar_ = false;

  std::shared_ptr<GImageView> avatar_;
  std::shared_ptr<kit::TextField> name_, password_, again_;
  std::shared_ptr<kit::Button> birthday_;
  std::map<QString, std::shared_ptr<kit::Button>> sexButtons_;
};
