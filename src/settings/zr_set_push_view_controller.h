#pragma once

#include "screens/zr_controller.h"

class GroupList;

/// A few settings that the server keeps: who may write private messages, what is pushed to the phone, or whether
/// others see where the user is. Each change is sent at once, and taken back if the server doesn't take it.
class ZRSetPushViewController : public ZRController {
 public:
  enum Panel { MessageRule, Push, Privacy };
  explicit ZRSetPushViewController(Panel indexSet) : indexSet_(indexSet) {}

 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject&) override;
  bool dataLoadFinished(const Reply&, const QJsonObject&) override;

 private:
  void buildRows();
  void load();
  void show(const std::vector<bool>&);
  void choose(int row);

  const Panel indexSet_;
  std::shared_ptr<GroupList> tableV_;
  std::vector<std::shared_ptr<kit::TableCell>> rows_;
  std::vector<std::shared_ptr<kit::Button>> marks_;  // switches, or boxes of which one is ticked
  std::vector<bool> isOn_;                           // by row, as the server has it; empty: not known yet
  int lastRule_ = -1;                                // the row of the rule that was sent last
};
