#pragma once

#include "protocol/json_center.h"

/// Comments on posts, here and on linked outside services.
namespace ZRJsonCenter {

struct CommentReply {
  QString content, placeId;
  QString number, offset;      // of the comments to answer with
  QString userId, oldContent;  // whom and what it replies to
  QString isRemind, isComment;
  QString commentId;  // may be absent
};

Reply vl_v2getcomment(const QString& placeId, const QString& number, const QString& offset,
                      const QString& pictureSize, const QString& sinceId);
Reply vl_v2addCommentWithContent(const QString& content, const QString& placeId, const QString& number,
                                 const QString& offset);
Reply vl_v2replyCommentWithContent(const CommentReply&);
Reply vl_replyCommentWithContent(const CommentReply&);
Reply vl_removeComment(const QString& commentId);
Reply vl_addCommentPlacePlayCount(const QString& commentId);

Reply vl_v2_place_thirdcommentslist(const QString& placeId, const QString& number, const QString& offset,
                                    const QString& service);
Reply vl_v2_place_replythirdcomment(const QString& content, const QString& weiboId, const QString& commentId,
                                    const QString& placeId, const QString& service);

}  // namespace ZRJsonCenter
