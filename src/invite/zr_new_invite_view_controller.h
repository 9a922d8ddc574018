#pragma once

#include "login/open.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// The ways to find friends in other places and to invite them, and below them people whom the server proposes.
class ZRNewInviteViewController : public PagedScreen, public ZRLinkDelegate {
 protected:
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return true; }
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
