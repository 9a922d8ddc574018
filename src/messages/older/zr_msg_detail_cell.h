#pragma once

#include "messages/pm_talking_cell.h"
#include "records/older/message_conversation_data_object.h"

/// A message in the older conversation screen: a bubble of one width beside its sender's avatar, the user's own at
/// the right.
class ZRMsgDetailCell : public GDataObjectV2 {
 public:
  ZRMsgDetailCell(const QJsonObject& message, std::shared_ptr<const Talkers>);

  const MessageConversationDataCellObject talk;

  int getCellHeight() override { return int(text_.height() + 39); }
  std::shared_ptr<kit::View> createCell() override;

 private:
  const std::shared_ptr<const Talkers> talkers_;
  const richtext::RichText text_;
};
