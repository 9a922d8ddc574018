#pragma once

#include <functional>
#include <memory>

#include "kit/forward.h"

class EventDataObject;
class PlaceDataObject;

namespace records {

/// How posts look is the business of the rooms that show them. Handed down once at start.
template <class Record>
struct PostViews {
  using Make = std::function<std::shared_ptr<kit::View>(std::shared_ptr<Record>)>;
  Make post, header;
};
inline PostViews<PlaceDataObject> postViews;
inline PostViews<EventDataObject> olderPostViews;

}  // namespace records
