#pragma once

#include "protocol/json_center.h"

/// The signed-in user's own profile and account settings.
namespace ZRJsonCenter {

struct ProfileFields {  // a null field stays as it is on the server
  QString country, province, city, displayName, birthday, relationship, gender, phoneNumber, description;
};

Reply vl_getUserProfile();
Reply vl_getOtherUserProfile(const QString& userId);
Reply vl_get_v2_user_info();
Reply vl_setUserSettingWithCountry(const ProfileFields&);

/// `picture` is its number in the upload cache; `session` that of somebody who isn't signed in yet.
Reply vl_uploadUserAvatar(const QString& picture, const QString& session = {});
Reply vl_uploadUserBackGround(const QString& picture);
Reply vl_getPersonal_Back_Image();
Reply vl_uploadUserLocationBackGround(const QString& pictureNumber);

Reply vl_getcountry();
Reply vl_getPovinceWithCountry(const QString& country);
Reply vl_getCityWithCountry(const QString& country, const QString& province);

Reply vl_setImage(const QString& viewMode);
Reply vl_getImageSet();
Reply vl_getHelpData();
Reply vl_feedback(const QString& text);
Reply vl_pwChangeWithNewPw(const QString& password);
Reply vl_setPermission(const QString& location, const QString& searchable, const QString& content);

Reply vl_getPushSet();
Reply vl_setPushPrivate(int privateMessages, int notices, int likes, int mentions, int comments);
Reply vl_getShareGood(const QString& shareable);
Reply vl_getCommonsns(const QString& shareable);
Reply vl_setSendMsgRule(const QString& limited);

}  // namespace ZRJsonCenter
