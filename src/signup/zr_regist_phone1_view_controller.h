#pragma once

#include "screens/zr_controller.h"

namespace signup {

/// What is known of an account on its way from the first step to the login.
struct NewAccount {
  QString reqtype;      // "phone" or "email"
  QString phoneNumber;  // or the e-mail address
  QString l_passWord;   // as typed; by phone it is chosen with the profile
  QString l_sid;        // of the session that the server has opened for it
};

}  // namespace signup

/// One step of signing up. Each pushes the next: from the phone number over the code that was sent to it, or from
/// the e-mail form, to the profile.
class ZRRegistPhone1ViewController : public ZRController {
 protected:
  void viewDidLoad() override;
  virtual void build() = 0;
  virtual void action_next() = 0;  // the main button

  /// Has the server make the account, unless it has already, and goes on to its profile.
  void RegisterButtonAction(const signup::NewAccount&, const QString& code = {});

  /// To the profile of an account that was begun on this device, however long ago. False: there is none.
  static bool goOnWith(signup::NewAccount);
  static void forgetBegun(const QString& account);  // it is complete, or the server no longer knows its session

 private:
  static void registered(signup::NewAccount, const Reply&);
};
