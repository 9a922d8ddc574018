#pragma once

#include "screens/zr_controller.h"

/// Ready-made backgrounds for the user's own page. One is chosen by a tap, and the user goes on at once.
class ZRChooseBackViewController : public ZRController {
 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject&) override;
  bool dataLoadFinished(const Reply&, const QJsonObject&) override;

 private:
  void load();
  void addTile(const QJsonObject& background, int place);
  void clikeImage(const QString& number);

  std::shared_ptr<kit::ScrollView> mainView_;
};
