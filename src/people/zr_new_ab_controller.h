#pragma once

#include <QJsonArray>

#include "kit/table_view.h"
#include "screens/zr_controller.h"

/// Everybody in the address book, each with a button that leads to inviting them.
class ZRNewABController : public ZRController {
 public:
  void rightClick() override;  // several at once

 protected:
  void viewDidLoad() override;

 private:
  void show(const QJsonArray& contacts);
  std::shared_ptr<kit::TableCell> makeRow(int row);
  void invite(int row);
  void hasInviteSuc(const QJsonObject& contact);

  QJsonArray contacts_;
  std::shared_ptr<kit::TableView> mTableView_;
};
