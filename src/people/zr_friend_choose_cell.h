#pragma once

#include "screens/zr7_head_view.h"

/// One friend as a row of a list: face and name. The list handles the tap.
class ZRFriendChooseCell : public kit::View {
 public:
  explicit ZRFriendChooseCell(const QJsonObject& person = {});
  void show(const QJsonObject& person);

 private:
  std::shared_ptr<ZR7HeadView> face_;
  std::shared_ptr<kit::Label> name_;
};
