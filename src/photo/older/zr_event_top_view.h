#pragma once

#include "kit/forward.h"
#include "photo/older/event_data_object.h"
#include "screens/zr_view.h"

/// The strip above an older post: who posted it, when and where.
class ZREventTopView : public ZRView {
 public:
  ZREventTopView(QRectF frame, std::weak_ptr<EventDataObject>);
  void loadView();  // once

 private:
  void addAvatar(const EventDataObject&);
  std::shared_ptr<kit::Button> addName(const EventDataObject&);
  void addTime(const EventDataObject&);
  bool addAddress(const EventDataObject&);

  std::weak_ptr<EventDataObject> dao_;
  bool hasCreate_ = false;
};
