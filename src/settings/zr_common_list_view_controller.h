#pragma once

#include <QJsonArray>

#include "login/open.h"
#include "screens/zr_controller.h"

class GroupList;

/// The outside services, each with a switch that links it to the user's account or unlinks it.
class ZRCommonListViewController : public ZRController, public ZRLinkDelegate {
 public:
  void linkDone(bool linked, const QString& service) override;

 protected:
  void viewDidLoad() override;

 private:
  std::shared_ptr<kit::TableCell> makeRow(const QJsonObject& service);
  void loadConnectData();
  void linkChanged(const QJsonObject& service);
  void unlink(const QString& service);

  std::shared_ptr<GroupList> tableV_;
  QJsonArray services_;
};
