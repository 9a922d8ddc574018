#pragma once

#include <functional>

#include "messages/message_contact_cell_data_object.h"
#include "richtext/rich_text.h"
#include "screens/g_data_object_v2.h"

/// A conversation in a list of them. A long press asks its screen what to do with it.
class ZRMsgPrivateCellData : public GDataObjectV2 {
 public:
  explicit ZRMsgPrivateCellData(const QJsonObject& conversation);

  MessageContactCellDataObject contactCellData;
  std::function<void(const MessageContactCellDataObject&)> longPressCell;

  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  void addFacts(kit::View&) const;
  richtext::RichText text_;
};
