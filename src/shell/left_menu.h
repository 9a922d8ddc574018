#pragma once

#include <array>

#include "kit/button.h"

class ZRMsgNumView;

/// The six large buttons of the left drawer, five of them with a number of unread things.
class LeftMenu : public kit::View {
 public:
  enum Item { Home, Private, Good, At, Comment, Notify, itemCount };
  static constexpr double whole = 400, used = 270;  // the rest is ground to scroll over
  LeftMenu();

  std::function<void(Item)> on_choose;
  void setCount(Item, const QString&);

 private:
  std::array<std::shared_ptr<ZRMsgNumView>, itemCount> badges_;
};
