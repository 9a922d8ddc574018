#pragma once

#include "kit/label.h"
#include "kit/scroll_view.h"

namespace effects {

/// Pictures with their names in a row to choose from.
class Shelf : public kit::ScrollView {
 public:
  struct Item {
    kit::Picture picture;
    QString name;
    bool waits = false;  // by keys it is chosen only with Return
  };
  static constexpr double height = 96;

  explicit Shelf(QRectF frame);
  void setItems(const std::vector<Item>&);
  void choose(int item);  // -1: none
  std::function<void(int item)> on_choose;
  bool takesArrows = false;  // else only Tab goes through the items
  bool key(const QKeyEvent&) override;

 protected:
  void wheelEvent(QWheelEvent*) override;

 private:
  std::vector<bool> waits_;
  int chosen_ = -1;
  std::vector<std::shared_ptr<kit::Label>> names_;
  std::vector<std::shared_ptr<kit::View>> marks_;
};

}  // namespace effects
