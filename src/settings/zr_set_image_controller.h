#pragma once

#include "core/reply.h"
#include "screens/zr_controller.h"

/// Whether lists show large or small photographs.
class ZRSetImageController : public ZRController {
 public:
  void rightClick() override;  // tells the server

 protected:
  void viewDidLoad() override;

 private:
  std::shared_ptr<kit::TableCell> makeRow(int row);
  void choose(int row);
  std::shared_ptr<kit::TableView> tableV_;
};
