#include "people/g_people_cell_data.h"

#include "core/utilities.h"
#include "kit/text_table.h"

std::shared_ptr<kit::View> GPeopleCellData::createCell() {
  if (!isRemoveCell) unfollowTitle = "TKN_GROUP_CANCEL";
  const QString line = secondLine();
  auto row = makeRow({17, 9, 46, 47});
  row->add<kit::Label>(QRectF(73, line.isEmpty() ? 22 : 9, room(73), 21), peopleData.disName);
  row->add<kit::Label>(QRectF(73, 31, room(73), 21), line, kit::font(12), kit::look::secondText);
  if (!isRemoveCell || isFollow) addButton(*row);
  return row;
}

/// Servers write this date in two ways.
QString GPeopleCellData::secondLine() const {
  if (!needShowTime) return text("about_me");
  const QString date = text("last_login"), plain = ZRUtilities::getVersion7TimeIntervalWithInternetTime(date);
  const QString time = plain.isEmpty() ? ZRUtilities::getVersion7TimeInterval(date) : plain;
  return time.isEmpty() ? QString() : time + kit::localized("TKN_VISITORLIST_VISITORTIPS");
}
