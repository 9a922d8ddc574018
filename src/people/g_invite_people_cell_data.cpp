#include "people/g_invite_people_cell_data.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"

std::shared_ptr<kit::View> GInvitePeopleCellData::createCell() {
  auto row = makeRow({8, 8, 48, 48});
  const QString& name = peopleData.disName;
  const bool hasRealName = needRealName && !peopleData.realName.isEmpty();
  const bool isAlone = !hasRealName && peopleData.recommend_reason.isEmpty();
  row->add<kit::Label>(QRectF(64, isAlone ? 22 : 9, room(64), 21), hasRealName ? peopleData.realName : name,
                       kit::font(14, true));
  if (hasRealName)
    row->add<kit::Label>(QRectF(64, 33, room(64), 21), kit::localized("TKN_PEOPLE_NICKNAME") + name, kit::font(14),
                         kit::look::secondText);
  else
    row->add<kit::Label>(QRectF(64, 35, room(64), 21), peopleData.recommend_reason, kit::font(12),
                         kit::look::secondText);
  screens::buildBlankBtn(*row, {64, 0, 256, 65}, kit::guard(this, [this] { open(); }));
  addButton(*row);
  return row;
}
