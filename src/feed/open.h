#pragma once

#include <memory>

class PlaceDataObject;
namespace kit {
class View;
}

/// Posts as the feed shows them, for all lists.
namespace feed {

/// The whole post below its header. It asks for its picture itself, and names itself as the record's `parent`
/// and `btnDelegate`.
std::shared_ptr<kit::View> makePostView(std::shared_ptr<PlaceDataObject>);
std::shared_ptr<kit::View> makePostHeader(std::shared_ptr<PlaceDataObject>);

void stopVideo();  // whatever plays

}  // namespace feed
