#pragma once

#include "records/event_data_object.h"
#include "screens/zr_view.h"

/// The strip above an older post: who posted it, when and where.
class ZREventTopView : public ZRView {
 public:
  ZREventTopView(QRectF frame, std::weak_ptr<EventDataObject>);
  void loadView();  // once

 private:
  std::weak_ptr<EventDataObject> dao_;
  bool hasCreate_ = false;
};
