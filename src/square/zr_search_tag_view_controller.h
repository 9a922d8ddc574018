#pragma once

#include "screens/zr_controller.h"

namespace kit {
class ScrollView;
class SearchBar;
}  // namespace kit

/// Where a search for photographs begins: a field, what was looked for lately, and the tags that many use.
class ZRSearchTagViewController : public ZRController {
 protected:
  void viewDidLoad() override;

 private:
  void createSearchBar();
  void showTags();
  double addTags(const char* title, const QStringList& tags, double top);  // where they end
  void go2SearchResult(const QString& text);

  std::shared_ptr<kit::SearchBar> l_searchBar_;
  std::shared_ptr<kit::ScrollView> tags_;
};
