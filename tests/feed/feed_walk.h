#pragma once

#include <gmock/gmock.h>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "feed/event_cell_v2.h"
#include "feed/zr_event_view_controller.h"
#include "kit/window.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "tests/support/signed_in_walk.h"

/// Lin, signed in, looks at the feed.
struct FeedWalk : support::SignedInWalk {
  std::shared_ptr<ZREventViewController> feed;

  static constexpr QPointF followedTab{53, 42}, popularTab{160, 42}, topicsTab{266, 42};

  FeedWalk() { open(); }

  void open(const char* language = "en") {
    feed = std::make_shared<ZREventViewController>();
    SignedInWalk::open(feed, language);
  }

  /// The posts on the screen, from top to bottom.
  std::vector<std::shared_ptr<EventCellV2>> cells() {
    std::vector<std::shared_ptr<EventCellV2>> found;
    const std::function<void(kit::View&)> look = [&](kit::View& view) {
      if (view.isHidden()) return;
      if (auto* cell = dynamic_cast<EventCellV2*>(&view))
        found.push_back(std::static_pointer_cast<EventCellV2>(cell->shared_from_this()));
      for (const auto& below : view.subviews()) look(*below);
    };
    look(*walk->stack().top()->view());
    std::ranges::sort(found, {}, [](const auto& cell) { return cell->convertTo(nullptr, QPointF()).y(); });
    return found;
  }
  std::shared_ptr<PlaceDataObject> post(size_t at = 0) {
    walk->until([&] { return cells().size() > at; });
    walk->pass(1);  // it slides up as the list comes to rest
    return cells().at(at)->celldata();
  }

  /// Where something is on the first post, which has a large photograph.
  QPointF onPost(double x, double y, size_t at = 0) { return cells().at(at)->convertTo(nullptr, QPointF(x, y)); }
  bool photographIsThere() {
    const QImage screen = walk->window().picture();
    const QColor there = screen.pixelColor((onPost(100, 60) * screen.devicePixelRatio()).toPoint());
    return there != kit::look::hairline;
  }

  void scroll(double points) {
    walk->drag({160, 300 + points / 2}, {160, 300 - points / 2});
    walk->pass(4);  // it comes to rest
  }
  void tapHeart(size_t at = 0) { walk->tap(onPost(31, 342, at)); }
};
