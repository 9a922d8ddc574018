#include "screens/g_table_view_v2.h"

#include "core/reply.h"

void GTableViewV2::reloadCell() { refreshExtendTableWithData({dataArray.begin(), dataArray.end()}); }

QStringList GTableViewV2::ids() const {
  QStringList ids;
  for (const auto& row : dataArray) ids << reply::text(row->cellData, "id");
  return ids;
}

bool GTableViewV2::shows(const QString& id) const {
  return std::ranges::any_of(dataArray, [&](const auto& row) { return reply::text(row->cellData, "id") == id; });
}

bool GTableViewV2::askForFirst() {
  const auto owner = tableDelegate.lock();
  return (owner && owner->reloadTableWithData(contentType)) || ExtendableTableViewV3::askForFirst();
}

bool GTableViewV2::askForMore(const QString& first, const QString& number) {
  const auto owner = tableDelegate.lock();
  return (owner && owner->loadMoreTableFrom(first, number, contentType)) ||
         ExtendableTableViewV3::askForMore(first, number);
}

void GTableViewV2::selected(int row) {
  const auto tapped = std::dynamic_pointer_cast<GDataObjectV2>(cellDataArray()[size_t(row)]);
  const auto owner = tableDelegate.lock();
  ExtendableTableViewV3::selected(row);  // whoever hears of it may take the row away, or the list
  if (owner && tapped) owner->clickCell(tapped);
}
