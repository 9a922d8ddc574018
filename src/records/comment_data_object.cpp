#include "records/comment_data_object.h"

#include "records/fields.h"
#include "richtext/markup.h"

namespace {

using Comment = CommentDataObject;
constexpr records::Field<Comment> commentFields[] = {
    {"id", &Comment::commentId},
    {"content", &Comment::content},
    {"is_verified", &Comment::is_verified},
    {"is_can_delete", &Comment::is_can_delete},
    {"create_time", &Comment::create_time},
    {"audio_length", &Comment::audio_length},
    {"audio", &Comment::audio},
    {"comment_id", &Comment::cid},
    {"link_id", &Comment::link_id},
    {"avatar", &Comment::avatar},
    {"weibo_url", &Comment::weibo_url},
    {"audio_id", &Comment::audio_id},
    {"third_user_id", &Comment::third_user_id},
    {"ntype", &Comment::ntype},
    {"is_from_vellic", &Comment::is_from_vellic},
    {"third_user_name", &Comment::third_user_name},
};

using Page = CommentArrayDataObject;
constexpr records::Field<Page> pageFields[] = {
    {"havenextpage", &Page::havenextpage},
    {"total", &Page::total},
    {"since_id", &Page::since_id},
};

}  // namespace

CommentDataObject::CommentDataObject(const QJsonObject& comment, bool withoutDisplayTexts)
    : user(reply::object(comment, "User")) {
  records::readTexts(*this, comment, commentFields);
  if (content.isNull() || withoutDisplayTexts) return;
  emojiContentStr = richtext::Markup::checkText(content);
  emojiContentArr = richtext::Markup::splitString(emojiContentStr);
}

CommentArrayDataObject::CommentArrayDataObject(const QJsonObject& page)
    : commentList(records::objectsOf(reply::list(page, "list"))) {
  records::readTexts(*this, page, pageFields);
}
