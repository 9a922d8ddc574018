#include "photo/open.h"

#include "kit/view.h"
#include "screens/open.h"

namespace photo {

std::shared_ptr<kit::View> makeOlderPostView(std::shared_ptr<EventDataObject>) {
  return kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 44));
}

void openPost(const QString&, const QJsonArray&) { screens::notBuiltYet(); }

}  // namespace photo
