#pragma once

#include "people/person_row.h"

/// Somebody whom a search has found: name, gender and age, and what they say about themselves.
class GPeopleListViewData : public PersonRow {
 public:
  using PersonRow::PersonRow;
  std::shared_ptr<kit::View> createCell() override;
};
