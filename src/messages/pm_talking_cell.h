#pragma once

#include "messages/pm_talking_data_object.h"
#include "messages/pm_user_db.h"
#include "records/user_data_object.h"
#include "richtext/rich_text.h"
#include "screens/g_data_object_v2.h"

/// The two who talk with each other.
struct Talkers {
  UserDataObject myself, other;

  /// The signed-in user and somebody else, of whom perhaps more is known than id and name.
  static std::shared_ptr<const Talkers> with(const QString& userId, const QString& userName,
                                             UserDataObject known = {});
};

/// One message as a bubble beside its sender's avatar: the user's own at the right. Made on any thread.
class PMTalkingCell : public GDataObjectV2 {
 public:
  PMTalkingCell(const QJsonObject& message, std::shared_ptr<const Talkers>);
  PMTalkingCell(const UnsentMessage&, std::shared_ptr<const Talkers>);

  PMTalkingDataObject talkingCellData;
  const std::shared_ptr<const Talkers> talkers;
  qint64 place = 0;   // in the order of the conversation; what hasn't been sent stands at the end
  qint64 number = 0;  // of what hasn't been sent

  bool isMine() const { return talkingCellData.sender_id == talkers->myself.userId; }
  bool isVoice() const { return talkingCellData.is_audio == "1"; }

  bool hasFailed = false;
  std::function<void()> on_failed;  // it has, and was tapped

  int getCellHeight() override;
  std::shared_ptr<kit::View> createCell() override;
  bool changeSubView(kit::View&) override;

  const richtext::RichText& text() const { return text_; }
  QString note() const;  // when it was sent, or that it wasn't

 private:
  richtext::RichText text_;
};
