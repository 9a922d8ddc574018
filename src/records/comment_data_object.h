#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>

#include "records/user_data_object.h"

/// One comment on a post, written here or brought over from an outside service.
struct CommentDataObject {
  CommentDataObject() = default;

  /// Without display texts only who wrote it, ids and flags are wanted.
  explicit CommentDataObject(const QJsonObject&, bool withoutDisplayTexts = false);

  QString commentId;
  QString content;
  QString is_verified;
  QString is_can_delete;
  QString create_time;   // `records::age` tells how long ago
  QString audio_length;  // seconds; above 0: a voice comment
  QString audio;
  UserDataObject user;
  QString audio_id;
  QString link_id;

  QString avatar;  // of the writer on the outside service, as are the next five
  QString cid;
  QString weibo_url;
  QString third_user_id;
  QString ntype;
  QString is_from_vellic;
  QString third_user_name;

  QString emojiContentStr;      // `content`, ready to show
  QStringList emojiContentArr;  // and cut into its pieces
};

/// One page of a post's comments, kept as the server sent them.
struct CommentArrayDataObject {
  CommentArrayDataObject() = default;
  explicit CommentArrayDataObject(const QJsonObject&);

  QString havenextpage;
  QString total;
  QString since_id;
  QJsonArray commentList;
};
