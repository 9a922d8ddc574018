#pragma once

#include "screens/older/extendable_table_view.h"
#include "screens/paged_screen.h"

class ZRGridView;

/// The photographs found for a keyword, all at once in a grid.
class ZRNewSearchResultController : public PagedScreen {
 public:
  explicit ZRNewSearchResultController(const QString& keyword) : searchText1_(keyword) {}

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override { return true; }
  void show(const Page&) override;

 private:
  const QString searchText1_;
  std::shared_ptr<ExtendableTableView> list_;
  QStringList imgIDArray_;
};
