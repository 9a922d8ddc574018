#include "feed/open.h"

#include "kit/view.h"

namespace feed {

std::shared_ptr<kit::View> makePostView(std::shared_ptr<PlaceDataObject>) {
  return kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 44));
}

std::shared_ptr<kit::View> makePostHeader(std::shared_ptr<PlaceDataObject>) {
  return kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 44));
}

void stopVideo() {}

}  // namespace feed
