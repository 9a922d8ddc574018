#pragma once

#include "invite/located_screen.h"
#include "login/open.h"
#include "screens/g_table_view_v2.h"

/// The ways to find friends in other places and to invite them, and below them people whom the server proposes.
class ZRNewInviteViewController : public LocatedScreen, public ZRLinkDelegate {
 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;
  void linkDone(bool linked, const QString& service) override;

 private:
  QJsonObject community(int row) const;
  void showCommunities();
  void openService(int row);
  bool areContactsLinked() const;

  std::shared_ptr<GTableViewV2> peopleList_;
  QJsonObject friendsCounts_;  // how many friends the server found on each service
};
