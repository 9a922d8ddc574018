#pragma once

#include "messages/message_remind_cell_data_object.h"
#include "richtext/rich_text.h"
#include "screens/g_data_object_v2.h"

namespace kit {
class Button;
}
class ZRController;

/// A reminder: who did what, what they said and to which words, and the post it is about. Its buttons lead there,
/// to an answer, and to whoever it was. Made on any thread.
class GMailCellData : public GDataObjectV2 {
 public:
  explicit GMailCellData(const QJsonObject& reminder);

  const MessageRemindCellDataObject messagedata;
  std::weak_ptr<ZRController> screen;  // shows that the row asks the server

  bool canBeAnswered() const;
  void answer() const;  // where it was said

  int getCellHeight() override { return heightRow_; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  void measure();
  void addWords(kit::View&) const;
  void addPicture(kit::View&) const;
  void addFollowButton(kit::View&);
  void dress(kit::Button&) const;
  void doButtonPlace() const;
  void openComments() const;

  bool isFollow_;
  richtext::RichText text_, quote_;
  double textTop_ = 0, quoteTop_ = 0, timeTop_ = 0;
  int heightRow_ = 0;
  std::weak_ptr<kit::Button> buttonFollow_;
  std::shared_ptr<void> listening_;
};
