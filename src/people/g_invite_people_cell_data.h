#pragma once

#include "people/person_row.h"

/// Somebody found through the address book or a linked service, or proposed. A tap leads to their home page.
class GInvitePeopleCellData : public PersonRow {
 public:
  using PersonRow::PersonRow;
  bool needRealName = false;  // above the name they have here, where the server knows it

  std::shared_ptr<kit::View> createCell() override;
};
