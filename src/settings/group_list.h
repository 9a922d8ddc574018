#pragma once

#include "kit/table_view.h"

/// Short white rows in one group under the top bar, as most settings have them. What belongs to them comes below.
class GroupList : public kit::TableView {
 public:
  explicit GroupList(QRectF page);

  void endWith(std::shared_ptr<kit::View>);
  void explain(const QString& text);  // ends with it
  static std::shared_ptr<kit::TableCell> makeRow(const QString& text, const kit::Picture& = {});
  static std::shared_ptr<kit::Button> addSwitch(kit::TableCell&,
                                                std::function<void()> tapped);  // selected: it is on
};
