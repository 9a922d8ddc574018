#include "people/g_people_list_view_data.h"

std::shared_ptr<kit::View> GPeopleListViewData::createCell() {
  auto row = makeRow({8, 8, 48, 48});
  row->add<kit::Label>(QRectF(64, 9, room(64), 21), peopleData.nameGenderAge(), kit::font(14, true));
  row->add<kit::Label>(QRectF(64, 33, room(64), 21), text("about_me"), kit::font(12), kit::look::secondText);
  addButton(*row);
  return row;
}
