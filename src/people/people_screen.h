#pragma once

#include "people/person_row.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// A list of people below a top bar. A tap on somebody leads to their home page.
class PeopleScreen : public PagedScreen {
 protected:
  void addList();
  void append(const std::shared_ptr<PersonRow>&);
  /// In place of rows. There are some: null, and nothing is shown.
  std::shared_ptr<kit::View> showNobody(const char* picture, const QString& text);
  void didSelectRow(int row, PagedList&) override;

  std::shared_ptr<GTableViewV2> peopleList_;
};
