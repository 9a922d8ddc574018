#pragma once

#include <QVariantList>

#include "screens/zr_controller.h"
#include "shell/open.h"

class GroupList;

/// The accounts kept on this phone: one is in use, and a tap changes to another.
class ZRManageAccountController : public ZRController, public ZRRepeatAddAccountDelegate {
 public:
  void rightClick() override;  // begins to edit the list, and ends it
  void repeatAddAccount(const QVariantMap& account) override;
  void addAccountSuccess(const QVariantMap& account) override;

 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;

 private:
  std::shared_ptr<kit::TableCell> makeRow(const QVariantMap& account);
  std::shared_ptr<kit::View> makeAddButton();
  void setEditing(bool);
  void choose(const QVariantMap& account);
  void remove(int row);
  void changeUser(const QVariantMap& account, const QString& leaving = {});  // an account to delete after that
  void addAccount();

  std::shared_ptr<GroupList> tableV_;
  QVariantList accountArray_;
};
