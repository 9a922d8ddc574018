#pragma once

#include <functional>
#include <memory>

#include "kit/forward.h"

class PlaceDataObject;

namespace records {

/// How posts look is the business of the room that shows them. Handed down once at start.
struct PostViews {
  using Make = std::function<std::shared_ptr<kit::View>(std::shared_ptr<PlaceDataObject>)>;
  Make post, header;
};
inline PostViews postViews;

}  // namespace records
