#pragma once

#include "kit/button.h"
#include "screens/g_data_object_v2.h"

/// Somebody who isn't here yet, with a button that invites them: by text message, or through the service they are
/// on.
class ZROutFriendCell : public GDataObjectV2 {
 public:
  /// `ntype` is the service; null: a contact of the address book.
  ZROutFriendCell(const QJsonObject& person, const QString& ntype) : GDataObjectV2(person), ntype_(ntype) {}

  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  bool isphoneTag() const { return ntype_.isNull(); }
  void gotoME() const;  // their page on that service
  void doWithFollow();
  void composeMessage();
  void inviteHim();
  void show(bool invited);

  const QString ntype_;
  bool didInvite_ = false;
  std::weak_ptr<kit::Button> buttonFollow_;  // on the view built last
};
