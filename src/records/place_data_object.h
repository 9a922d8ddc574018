#pragma once

#include "records/comment_data_object.h"
#include "records/post.h"

struct PostNews;

/// One photo post: what the reply says of it, and what lists need to show it.
class PlaceDataObject : public records::Post {
 public:
  PlaceDataObject() = default;

  /// Without laid-out texts only the picture and the post's id are wanted.
  explicit PlaceDataObject(const QJsonObject&, bool isEmojiCache = false);
  void loadData(const QJsonObject&, bool isEmojiCache = false);  // changes only what the reply holds
  bool take(const PostNews&);                                    // false: it was up to date

  QJsonObject source;  // what it was made from, up to date, for a page that shows the post anew

  UserDataObject _userData;
  CommentArrayDataObject _commentData;  // the latest comments
  QString _placeId;
  QString _comment_count;
  QString _forward_count;
  QString _good_count;
  QString _play_count;
  QString _create_time;  // `records::age` tells how long ago
  QString _latitude;
  QString _longitude;
  QString _location_desc;
  QString _title;
  QString _is_favorite;
  QString _is_good;  // the signed-in user likes it
  QString _platform;
  QString _platform_new;
  QString _thumbnail_url;
  QString _s_thumbnail_url;
  QString _url;
  QString _webp_thumbnail_url;
  QString _webp_s_thumbnail_url;
  QString _webp_url;
  QString _tag;
  QStringList _tag_new;
  QString _effect_type;
  QString _effect_type_name;
  QString _audio;
  QString _audio_length;
  QString _is_play;  // the signed-in user's play was counted
  QString _short_link;
  QString _sina_comments_count;
  QString _qq_comments_count;
  QString _video_length;
  QString _video;

  static QString pictureUrlOf(const QJsonValue& post);  // as a reply describes it
  const QString& pictureUrl() const {
    return _webp_thumbnail_url.isEmpty() ? _thumbnail_url : _webp_thumbnail_url;
  }

  bool isNoView = false;  // no post: says that there are none, and where to go
  std::weak_ptr<uploadEventViewDelegate> controlDelete;

  void updateDecLab() override;
  void updateCommentLab() override;
  double getCellHeight() override;
  double commentHeight(int comment) const;  // of its row
  static double getAlltagsHeight(const QStringList& tags);
  static std::vector<TagPlace> placeTags(const QStringList& tags);  // from 34 points on, in rows of 18
  std::shared_ptr<kit::View> createEventCell() override;

 protected:
  VoiceNote voiceNote() override { return {_audio, _placeId, _play_count, _is_play}; }
  std::shared_ptr<kit::View> makeTopView() override;

 private:
  double commentsHeight() const;
};
