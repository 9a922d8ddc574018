#pragma once

#include <memory>

class PlaceDataObject;

namespace feed {

/// Likes a post, or no longer: at once in the record and in the view that shows it, then at the server. When that
/// refuses, it is taken back with a message. Taps that come meanwhile are sent after that, if they still differ.
void like(const std::shared_ptr<PlaceDataObject>&, bool likes);

/// Asks once whether friends on linked services shall hear of the user's likes, and tells the server the answer.
void firstClikeGood(const std::shared_ptr<PlaceDataObject>&);

}  // namespace feed
