#include "people/g_people_list_view_data.h"

std::shared_ptr<kit::View> GPeopleListViewData::createCell() {
  auto row = makeRow({8, 8, 48, 48});
  const QString about = peopleData.disName + "  " + peopleData.gender + "  " + peopleData.age;
  row->add<kit::Label>(QRectF(64, 9, 180, 21), about, kit::font(14, true), kit::look::secondText);
  row->add<kit::Label>(QRectF(64, 33, 184, 21), text("about_me"), kit::font(12), kit::look::hint);
  addButton(*row);
  return row;
}
