#pragma once

#include <QJsonObject>

#include "screens/zr_controller.h"

namespace kit {
class SearchBar;
class TableView;
}  // namespace kit

/// Finds people and photographs. Friends and topics show while their name is typed; the rest waits for the search
/// key.
class ZRNewFindViewController : public ZRController {
 protected:
  void viewDidLoad() override;

 private:
  void addSearch();
  void addPeople();
  void addTags();
  std::shared_ptr<kit::TableView> addTable();
  void select(bool pictures);
  void showFound();  // in the list that can be seen
  void showPeople();
  void showTags();
  void show(kit::TableView&, const char* whyEmpty);
  void search();
  void openPictures(const QString& text);

  std::shared_ptr<kit::SearchBar> newSearchBar_;
  std::shared_ptr<kit::TableView> tableV_, tagTable_;  // people, and what photographs are looked for by
  std::shared_ptr<kit::View> nothing_;                 // says so in place of rows
  QList<QJsonObject> peopleAllArr_;                    // that show now
  QStringList tagArr_;
  std::shared_ptr<void> listening_;
};
