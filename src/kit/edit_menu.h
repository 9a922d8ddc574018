#pragma once

#include "kit/button.h"

namespace kit {

/// The dark strip over a text that offers to cut, copy and paste. Any other touch puts it away.
class EditMenu : public View {
 public:
  struct Item {
    QString title;
    std::function<void()> act;
  };
  static std::shared_ptr<EditMenu> open(Window&, QRectF around, const std::vector<Item>&);
  bool touch(const Touch&) override;

 private:
  std::shared_ptr<View> strip_;
};

}  // namespace kit
