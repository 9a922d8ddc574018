#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"
#include "posting/upload_data_obj.h"

/// A post on the page of the upload queue.
class ZRUploadView : public kit::View {
 public:
  static constexpr double high = 70;
  ZRUploadView(const UploadDataObj&, std::function<void()> uploadOneImg, std::function<void()> delTask);

 private:
  void setState(UploadDataObj::State);
  std::shared_ptr<kit::Button> addButton(double centre, const char* picture, std::function<void()> tapped);

  std::shared_ptr<kit::Button> delBtn_, uploadBtn_;
  std::shared_ptr<kit::Label> resultLable_;
  std::shared_ptr<kit::Spinner> activityView_;
};
