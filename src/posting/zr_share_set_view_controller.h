#pragma once

#include "screens/zr_controller.h"

/// One switch that the server keeps: whether friends on linked services hear of the user's likes, or of all that
/// the user does.
class ZRShareSetViewController : public ZRController {
 public:
  enum Model { Likes, Common };
  explicit ZRShareSetViewController(Model model) : setModel_(model) {}

 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject&) override;
  bool dataLoadFinished(const Reply&, const QJsonObject&) override;

 private:
  void pushLinkChanged();
  void show(std::optional<bool>);

  const Model setModel_;
  std::optional<bool> isOn_;  // unset: the server hasn't said yet. Once it is known, only the user changes it
  std::shared_ptr<kit::Button> picsw_;
};
