#pragma once

#include "messages/pm_talking_cell.h"
#include "screens/g_table_view_v2.h"
#include "tests/support/walk.h"

/// The messages of the conversation in front, in the order in which they stand there.
inline GTableViewV2& listOf(support::Walk& walk) {
  for (const auto& view : walk.stack().top()->view()->subviews())
    if (auto* list = dynamic_cast<GTableViewV2*>(view.get())) return *list;
  throw std::runtime_error("The screen in front has no list");
}

/// What is to become of a message that couldn't be sent: "Send again" or "Delete".
inline void decide(support::Walk& walk, const QString& what) {
  walk.tap("Not sent");
  walk.tap(what);
}

inline std::vector<PMTalkingDataObject> talkOf(support::Walk& walk) {
  std::vector<PMTalkingDataObject> all;
  for (const auto& row : listOf(walk).dataArray)
    all.push_back(std::static_pointer_cast<PMTalkingCell>(row)->talkingCellData);
  return all;
}
