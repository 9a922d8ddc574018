#pragma once

#include "screens/zr_controller.h"

/// Where else the user may have friends: the address book, linked services, and a messaging service to invite by.
class GAddThirdFriendViewController : public ZRController {
 protected:
  void viewDidLoad() override;

 private:
  void clikeDetail(int entry);
};
