#pragma once

#include "kit/text_input.h"
#include "people/people_screen.h"

/// The people whom the server finds for a text, and a field to look for others.
class ZRSearchResultController : public PeopleScreen {
 public:
  explicit ZRSearchResultController(const QString& keyword) : wanted_(keyword) {}

  /// With it a tap picks somebody, by name, to be mentioned; else it leads to their home page.
  std::function<void(const QString& name)> on_pick;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;

 private:
  void addSearch();
  void searchAnew();

  QString wanted_, keyword_;  // what was last asked for, and what the rows were found by
  QString searchLat_, searchLon_;
  std::shared_ptr<kit::View> head_, nobody_;
  std::shared_ptr<kit::SearchBar> searchB_;
};
