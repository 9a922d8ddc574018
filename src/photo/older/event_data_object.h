#pragma once

#include <QJsonArray>
#include <QJsonObject>

#include "records/post.h"

/// The older post record: something a user did with a post, and the post itself.
class EventDataObject : public records::Post {
 public:
  EventDataObject() = default;
  explicit EventDataObject(const QJsonObject&);
  void loadData(const QJsonObject&);

  QString operation;  // "ADDED_FORWARD", "ADDED_COMMENT_PLACE" or the post itself
  QString actionName;
  QString event_id;
  QString user_name;  // who did it
  QString user_id;
  QString user_avatar_small;
  QString createTime;
  QString userSign;
  QString tar_user_id;  // who posted the picture
  QString tar_user_name;
  QString tar_img_name;  // the caption
  QString tar_img_small;
  QString tar_img_small_webp;
  QString tar_createTime;
  QString tar_addr;
  QString target_place_forward_count;
  QString target_place_comment_count;
  QString target_place_good_count;
  QString target_platform;
  QString target_tag;
  QString isVip;
  QString is_Organization;
  QString super_star;
  QString isRecommended;
  QString avatarURL;  // what the photo page shows
  QString attachURL;
  QString lat;
  QString lon;
  QJsonArray comment5;   // the latest comments
  QString tar_id;        // of the post
  QString comment_good;  // the signed-in user likes it
  QString row_pic_url;
  QJsonArray place_list;  // what is near
  QJsonArray people_list;
  QString plat_from;
  QStringList tags;  // and the effect's name
  QString effect_num;
  QString effect_name;
  QString playCount;
  QString audioUrl;
  QString audioLength;
  QString isFirstPlay;  // the signed-in user's play was counted
  QString sina_comments_count;
  QString webHtml;
  QString shortLink;

  const QString& pictureUrl() const { return tar_img_small_webp.isEmpty() ? tar_img_small : tar_img_small_webp; }

  bool beUpdateImage = false;  // its view has grown with the picture, and wants its row again

  void updateDecLab() override;
  void updateCommentLab() override;
  double getCellHeight() override;
  static double getAlltagsHeight(const QStringList& tags);
  std::shared_ptr<kit::View> createEventCell() override;

 protected:
  VoiceNote voiceNote() override { return {audioUrl, tar_id, playCount, isFirstPlay}; }
  std::shared_ptr<kit::View> makeTopView() override;

 private:
  double commentsHeight() const;
};
