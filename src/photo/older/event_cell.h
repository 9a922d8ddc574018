#pragma once

#include "kit/view.h"

class EventDataObject;

/// The view of an older record: what somebody did with a post, and the post itself, shown as everywhere.
class EventCell : public kit::View {
 public:
  void loadView(const std::shared_ptr<EventDataObject>&);  // once; it is then as high as it needs
};
