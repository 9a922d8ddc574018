#pragma once

#include <memory>

#include "kit/forward.h"
#include "records/post_delegates.h"

namespace feed {

/// What the feed shows while nobody the user follows has posted: two ways to find pictures and people.
std::shared_ptr<kit::View> noPostsView(std::weak_ptr<ZREventCellDelegate> screen);

}  // namespace feed
