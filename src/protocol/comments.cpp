#include "protocol/comments.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

Reply vl_v2getcomment(const QString& placeId, const QString& number, const QString& offset,
                      const QString& pictureSize, const QString& sinceId) {
  return counted(SidHeadersData, "v2_place_commentlist",
                 {{"place_id", placeId},
                  {"num", number},
                  {"picsize", pictureSize},
                  {"offset", offset},
                  {"since_id", sinceId}});
}

Reply vl_v2addCommentWithContent(const QString& content, const QString& placeId, const QString& number,
                                 const QString& offset) {
  return counted(
      SidHeadersData, "v2_place_comment",
      {{"offset", offset}, {"num", number}, {"place_id", placeId}, {"content", content}, {"user_id", userId()}});
}

Reply vl_v2replyCommentWithContent(const CommentReply& reply) {
  Data data{{"offset", reply.offset},          {"num", reply.number},         {"place_id", reply.placeId},
            {"content", reply.content},        {"user_id", userId()},         {"reply_user_id", reply.userId},
            {"old_content", reply.oldContent}, {"is_remind", reply.isRemind}, {"is_comment", reply.isComment}};
  return counted(SidHeadersData, "v2_place_replycomment", data.add({"comment_id", reply.commentId}));
}

Reply vl_replyCommentWithContent(const CommentReply& reply) {
  return counted(SidHeadersData, "place_replycomment",
                 {{"offset", reply.offset},
                  {"num", reply.number},
                  {"id", reply.placeId},
                  {"comment", reply.content},
                  {"uid", userId()},
                  {"reply_uid", reply.userId},
                  {"old_comment", reply.oldContent},
                  {"is_remind", reply.isRemind},
                  {"is_comment", reply.isComment}});
}

Reply vl_removeComment(const QString& commentId) {
  return counted(SidHeadersData, "place_removecomment", {{"comment_id", commentId}});
}

Reply vl_addCommentPlacePlayCount(const QString& commentId) {
  return counted(SidHeadersData, "v2_place_commentplay", {{"comment_id", commentId}});
}

Reply vl_v2_place_thirdcommentslist(const QString& placeId, const QString& number, const QString& offset,
                                    const QString& service) {
  return counted(SidHeadersData, "v2_place_thirdcommentslist",
                 {{"place_id", placeId}, {"num", number}, {"offset", offset}, {"type", service}});
}

Reply vl_v2_place_replythirdcomment(const QString& content, const QString& weiboId, const QString& commentId,
                                    const QString& placeId, const QString& service) {
  return counted(SidHeadersData, "v2_place_replythirdcomment",
                 {{"content", content},
                  {"weibo_id", weiboId},
                  {"comment_id", commentId},
                  {"type", service},
                  {"place_id", placeId}});
}

}  // namespace ZRJsonCenter
