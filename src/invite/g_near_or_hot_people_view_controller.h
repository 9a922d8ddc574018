#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// People nearby, or those whom many follow.
class GNearOrHotPeopleViewController : public PagedScreen {
 public:
  enum Type { Near, Hot };
  explicit GNearOrHotPeopleViewController(Type type) : type_(type) {}

 protected:
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return type_ == Near; }
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  const Type type_;
  std::shared_ptr<GTableViewV2> peopleTable_;
};
