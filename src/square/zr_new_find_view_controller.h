#pragma once

#include <QJsonObject>

#include "screens/zr_controller.h"

namespace kit {
class SearchBar;
class TableView;
}  // namespace kit

/// Finds people and photographs. Friends show while their name is typed; the rest waits for the search key.
class ZRNewFindViewController : public ZRController {
 protected:
  void viewDidLoad() override;

 private:
  void addSearch();
  void addPeople();
  void addTags();
  std::shared_ptr<kit::TableView> addTable();
  void select(bool pictures);
  void showPeople();
  void search();
  void openPictures(const QString& text);

  std::shared_ptr<kit::SearchBar> newSearchBar_;
  std::shared_ptr<kit::TableView> tableV_, tagTable_;  // people, and what photographs are looked for by
  std::shared_ptr<kit::View> nobody_;                  // in place of people
  QList<QJsonObject> peopleAllArr_;                    // that show now
  QStringList tagArr_;
  std::shared_ptr<void> listening_;
};
