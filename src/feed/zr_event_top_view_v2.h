#pragma once

#include "records/place_data_object.h"
#include "screens/zr_view.h"

/// The strip above a post: who posted it, where and when.
class ZREventTopViewV2 : public ZRView {
 public:
  static constexpr double high = 44;
  ZREventTopViewV2(QRectF frame, std::weak_ptr<PlaceDataObject> dao) : ZRView(frame), dao_(std::move(dao)) {}

  void loadView();  // once

 protected:
  void didMoveToWindow() override;

 private:
  void showAge();
  void addName(const PlaceDataObject&, bool isAlone);
  void addPlace(const PlaceDataObject&);

  std::weak_ptr<PlaceDataObject> dao_;
  std::shared_ptr<kit::Label> age_;
};
