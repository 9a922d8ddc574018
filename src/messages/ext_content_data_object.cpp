#include "messages/ext_content_data_object.h"

#include "core/reply.h"
#include "richtext/markup.h"

EXTContentQuote::EXTContentQuote(const QJsonObject& quote)
    : q_comment_id(reply::text(quote, "comment_id")),
      q_audio(reply::text(quote, "audio")),
      q_audio_length(reply::text(quote, "audio_length")) {
  const QString content = reply::text(quote, "content");
  if (content.isEmpty()) return;
  q_content = "“" + content + "”";
  emojiContentStr = richtext::Markup::checkText(q_content);
  emojiContentArr = richtext::Markup::splitString(emojiContentStr);
}

EXTContentDataObject::EXTContentDataObject(const QJsonObject& extension)
    : weibo_id(reply::text(extension, "weibo_id")),
      comment_id(reply::text(extension, "comment_id")),
      third_user_name(reply::text(extension, "third_user_name")),
      audio(reply::text(extension, "audio")),
      audio_length(reply::text(extension, "audio_length")),
      type(reply::text(extension, "type")),
      extQuote(reply::object(extension, "quote")) {}
