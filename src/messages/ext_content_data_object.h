#pragma once

#include <QJsonObject>
#include <QStringList>

/// The comment that a reminder's comment answers. Its text stands in quotation marks.
struct EXTContentQuote {
  EXTContentQuote() = default;
  explicit EXTContentQuote(const QJsonObject&);

  QString q_comment_id, q_content;
  QString q_audio, q_audio_length;  // where its clip is fetched; seconds
  QString emojiContentStr;          // `q_content`, ready to show
  QStringList emojiContentArr;      // and cut into its pieces
};

/// What a reminder carries besides its own fields. The ids and the name are of a comment on an outside service.
struct EXTContentDataObject {
  EXTContentDataObject() = default;
  explicit EXTContentDataObject(const QJsonObject&);

  QString weibo_id, comment_id, third_user_name;
  QString audio, audio_length, type;
  EXTContentQuote extQuote;
};
