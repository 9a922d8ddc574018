#include "photo/older/open.h"

#include "photo/older/event_cell.h"
#include "photo/older/zr_event_controller.h"
#include "photo/older/zr_event_top_view.h"
#include "screens/open.h"

namespace photo {

std::shared_ptr<kit::View> makeOlderPostView(std::shared_ptr<EventDataObject> record) {
  auto view = kit::make<EventCell>();
  view->loadView(record);
  return view;
}

std::shared_ptr<kit::View> makeOlderPostHeader(std::shared_ptr<EventDataObject> post) {
  auto header = kit::make<ZREventTopView>(QRectF(0, 0, kit::screenWidth, 44), post);
  header->loadView();
  return header;
}

void openOlderPost(const QString& placeId, const QStringList& among) {
  screens::push(std::make_shared<ZREventController>(placeId, among));
}

}  // namespace photo
