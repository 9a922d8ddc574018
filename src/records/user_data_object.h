#pragma once

#include <QJsonObject>
#include <QString>

/// One user of the network as a reply describes it. What the reply left out is null; a flag counts as set
/// only when it reads "true".
struct UserDataObject {
  UserDataObject() = default;
  explicit UserDataObject(const QJsonObject&);
  QString verification() const;  // the first who vouches for the user, and as whom; null: nobody does

  QString userId;
  QString display_name;
  QString display_name_pinyin;
  QString gender;         // "M" for a man
  QString thumbnail_url;  // of the avatar
  QString background_url;
  QString is_organization;
  QString is_super_star;
  QString ipad_bgimage_num;
  QString is_sendmsg_limited;
  QString is_vip;
  QString age;
  QString vellic_verifyinfo;  // who vouches for the user: this network, and two outside services
  QString qq_verifyinfo;
  QString sina_verifyinfo;
  QString locdesc;
  QString distance;
  QString latitude;
  QString longitude;
  QString hide_my_location;
  QString fan_count;
  QString place_count;  // of posts
  QString followee_count;
  QString is_online;
  QString is_follow;  // the signed-in user follows this one
  QString registration_date;
  QString coin_total;
  QString is_lock;
  QString last_login;  // a date as servers write it
  QString about_me;
  QString good_count;
  QString is_two_way;
  QString is_first_login;
  QString is_being_followed;
  QString camera;
};
