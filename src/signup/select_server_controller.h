#pragma once

#include <array>

#include "kit/controls.h"
#include "screens/zr_controller.h"

/// For developers: which servers the client talks to from its next start on, each of four kinds for itself.
class SelectServerController : public ZRController {
 public:
  void rightClick() override { saveData(); }

 protected:
  void viewDidLoad() override;

 private:
  struct Role {
    QStringList servers;  // to choose from
    QString server;       // the choice
    std::shared_ptr<kit::Label> label;
  };
  Role& shown() { return roles_[size_t(modeButton_->selected())]; }
  void addButton(double left, const QString& title, std::function<void()> tapped);
  void showChoices();
  void doModeButton();
  void didSpinPicker(int row);
  void saveData();
  void sendHttpRequest();

  std::array<Role, 4> roles_;
  std::shared_ptr<kit::SegmentedControl> modeButton_;
  std::shared_ptr<kit::Picker> serverPicker_;
};
