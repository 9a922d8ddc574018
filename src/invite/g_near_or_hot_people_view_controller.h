#pragma once

#include "invite/located_screen.h"
#include "screens/g_table_view_v2.h"

/// People nearby, or those whom many follow.
class GNearOrHotPeopleViewController : public LocatedScreen {
 public:
  enum Type { Near, Hot };
  explicit GNearOrHotPeopleViewController(Type type) : type_(type) {}

 protected:
  void viewDidLoad() override;
  bool reloadTableWithData(const QString& list) override;
  void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override;
  void show(const Page&) override;

 private:
  const Type type_;
  std::shared_ptr<GTableViewV2> peopleTable_;
};
