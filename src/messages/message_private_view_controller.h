#pragma once

#include "messages/zr_msg_private_cell_data.h"
#include "screens/base_view_controller.h"
#include "screens/g_table_view_v2.h"

/// The private conversations kept on this device, the latest first.
class MessagePrivateViewController : public BaseViewController, public ExtendableTableViewDelegate {
 public:
  void refreshPage() override;

 protected:
  void viewDidLoad() override;
  void didSelectRow(int row, PagedList&) override;

 private:
  std::shared_ptr<kit::View> makeHeader();
  void show(const std::vector<std::shared_ptr<ZRMsgPrivateCellData>>&);
  void longPressCell(const UserDataObject&);
  void deletePMCell(const QString& userId);

  std::shared_ptr<GTableViewV2> list_;
  std::shared_ptr<void> listening_;
  int turn_ = 0;  // the latest reading counts
};
