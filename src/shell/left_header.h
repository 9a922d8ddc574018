#pragma once

#include "kit/forward.h"
#include "kit/label.h"
#include "records/user_data_object.h"

class GImageView;

/// The signed-in user at the top of the left drawer.
class LeftHeader : public kit::View {
 public:
  LeftHeader();

  std::function<void()> clickMyHead;
  void showStored();  // what is known before the server has answered
  void show(const UserDataObject&);
  void setName(const QString&);
  void setPicture(const kit::Picture&);

 private:
  void showStar(const char* picture);

  std::shared_ptr<GImageView> avatar_;
  std::shared_ptr<kit::ImageView> star_;
  std::shared_ptr<kit::Label> name_;
};
