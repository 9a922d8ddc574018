#include "photo/open.h"

#include "kit/screen.h"
#include "kit/view.h"
#include "photo/zr_event2_controller.h"
#include "photo/zr_image_view_controller.h"
#include "photo/zr_recommand_good.h"
#include "screens/open.h"

namespace photo {

void openPost(const QString& placeId, const QJsonArray& among) {
  auto page = std::make_shared<ZREvent2Controller>();
  page->placeId = placeId;
  page->placeData = among;
  screens::push(page);
}

std::shared_ptr<records::ListRow> makeRecommendation(const QJsonObject& focus_good) {
  const bool isEmpty = reply::list(reply::object(focus_good, "target"), "list").isEmpty();
  return isEmpty ? nullptr : std::make_shared<ZRRecommandGood>(focus_good);
}

void openPicture(const Alone& picture) {
  if (kit::Navigation* stack = screens::navController())
    stack->present(std::make_shared<ZRImageViewController>(picture));
}

}  // namespace photo
