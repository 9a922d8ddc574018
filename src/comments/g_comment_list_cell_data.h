#pragma once

#include "records/comment_data_object.h"
#include "richtext/rich_text.h"
#include "screens/g_data_object_v2.h"

/// The screen of a list of comments.
struct GCommentListDelegate {
  virtual ~GCommentListDelegate() = default;
  virtual void doClickReplay(const QJsonObject& /*comment*/) {}   // the user wants to answer it
  virtual void doClickHeadPic(const QJsonObject& /*comment*/) {}  // only of one from an outside service
};

/// One comment, written here or on an outside service. Made on any thread.
class GCommentListCellData : public GDataObjectV2 {
 public:
  GCommentListCellData(const QJsonObject& comment, bool isThirdComment);

  const CommentDataObject commentData;
  std::weak_ptr<GCommentListDelegate> commentDelegate;

  int getCellHeight() override;
  std::shared_ptr<kit::View> createCell() override;

 private:
  void addAvatar(kit::View& row) const;
  void addName(kit::View& row) const;
  void addReply(kit::View& row);
  void tell(void (GCommentListDelegate::*what)(const QJsonObject&)) const;

  const bool isThirdComment_, isSpoken_;
  const richtext::RichText text_;
};
