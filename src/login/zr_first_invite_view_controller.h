#pragma once

#include "login/g_recommend_user_cell_data.h"
#include "screens/g_table_view_v2.h"
#include "screens/zr_controller.h"

/// People whom somebody new may want to follow: friends from the outside service that they came with, and people
/// who share their interest. It leads to the main screens.
class ZRFirstInviteViewController : public ZRController, public ExtendableTableViewDelegate {
 public:
  void rightClick() override;
  bool reloadTableWithData(const QString& contentType) override;

 protected:
  void viewDidLoad() override;

 private:
  struct Found {
    Reply interest, friends;
  };
  static Found ask(const QString& accountType, const QString& userId);
  void show(const Found&);
  void addRows(const QJsonArray& people, const QString& title);

  std::shared_ptr<GTableViewV2> peopleTable_;
  QJsonArray friends_, interested_;  // what came last
  QString interestTitle_;
};
