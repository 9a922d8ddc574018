#pragma once

#include <map>

#include "kit/index_bar.h"
#include "kit/row_layout.h"

namespace kit {

/// What a table keeps of its rows.
struct TableView::Rows {
  struct Ends {
    std::shared_ptr<View> header, footer;
    std::optional<double> height;  // of a header that is made when it comes into sight
  };
  Style style = Style::Plain;
  RowLayout layout;
  std::vector<Ends> ends;                           // one a section
  int firstSection = 0, endSection = 0;             // those whose ends are shown
  std::map<int, std::shared_ptr<TableCell>> shown;  // by row
  std::map<QString, std::vector<std::shared_ptr<TableCell>>> spare;
  std::shared_ptr<View> attic = make<View>();  // spare cells stay in the scene, hidden, and keep their pictures
  std::shared_ptr<View> header, footer;
  std::shared_ptr<IndexBar> letters;
  std::optional<IndexPath> selected, open;
  double pulled = 0;  // how far the open row's delete button is in
  double width = 0;   // the rows were laid out for
  bool editing = false, loaded = false, moving = false;
};

}  // namespace kit
