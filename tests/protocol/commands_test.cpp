#include <gmock/gmock.h>

#include <QJsonDocument>

#include "protocol/account.h"
#include "protocol/comments.h"
#include "protocol/effects.h"
#include "protocol/invitations.h"
#include "protocol/messages.h"
#include "protocol/people.h"
#include "protocol/places.h"
#include "protocol/posts.h"
#include "protocol/profile.h"
#include "protocol/square.h"
#include "tests/protocol/client.h"

using namespace ZRJsonCenter;

namespace {

/// What the server must receive: "how command key=value …", where "-" stands for no data at all.
/// How: the order of the envelope (A: sid headers data, B: data sid headers, C: sid data headers,
/// D: data headers sid, H: headers sid data, N: no sid), then "q" when its failures don't count and
/// "s" when it sends the stored session id.
struct Row {
  const char* wire;
  std::function<Reply()> call;
};

const QJsonObject given{{"any", "thing"}, {"list", QJsonArray{1}}};
const CommentReply answer{"text", "post", "10", "0", "them", "old", "1", "0", "c1"};
const SquareNearby nearby{"10", "them", "false", "1.5", "2.5", "wall", "sea", "9", "20"};
const UserCriteria criteria{"5", "false", "1.5", "2.5", "cn", "zj", "hz", "f", "20", "10", "0", "1", "viewer"};

const Row rows[] = {
    // Account
    {"N security_login password=pw is_need_get=[1,1,1,1,1] username=lin encrypt=1 iphonetoken=token",
     [] { return vl_loginWithUserName("lin", "pw", "token"); }},
    {"N security_thirdlogin ntype=qq is_need_get=[1,1,1,1,1] password=pw username=lin encrypt=1 iphonetoken=token",
     [] { return vl_thirdPartyLogin("qq", "lin", "pw", "token"); }},
    {"N security_authlogin ntype=qq2 is_need_get=[1,1,1,1,1] password=pw username=lin encrypt=1 iphonetoken=token",
     [] { return vl_qqLogin("qq2", "lin", "pw", "token"); }},
    {"N security_ssologin uid=7 access_token=at expires_in=60 type=sina2 iphonetoken=push-token",
     [] { return vl_ssoLogin("7", "at", "60", "sina2"); }},
    {"N security_terms", vl_getTermsOfServiceURL},
    {"N canwhitereg", vl_canWhiteListRegister},
    {"N security_register pwd=a&amp;b email=&lt;l@x.example&gt; dispname=Lin%20%25 regtype=iemail cf=vellic",
     [] { return vl_registerUser({.password = "a&b", .email = "<l@x.example>", .nickname = "Lin %"}, "email"); }},
    {"N security_register authcode=12 phone=139 dispname=Lin regtype=oneclickreg cf=vellic",
     [] { return vl_registerUser({.nickname = "Lin", .authcode = "12", .phonenum = "139"}, "phone"); }},
    {"N security_register dispname=Lin regtype=whitereg cf=vellic",
     [] { return vl_registerUser({.nickname = "Lin"}, "whitelist"); }},
    {"N security_register -", [] { return vl_registerUser({.nickname = "Lin"}, "other"); }},
    {"N email_remind email=l@x.example", [] { return vl_fetchPasswordByEmail("l@x.example"); }},
    {"N security_register phone=139 regtype=oneclickreg authcode=12",
     [] { return vl_fetchPasswordByPhone("139", "12"); }},
    {"Nq v2_security_getcode phone=139", [] { return vl_v2_security_getcode("139"); }},
    {"Nq v2_user_register login_name=139 reg_type=phone password=pw captcha=",
     [] { return vl_v2_user_register("139", "phone", "pw", ""); }},
    {"Nq v2_user_register login_name=l@x.example reg_type=email password=pw",
     [] { return vl_v2_user_register("l@x.example", "email", "pw", "12"); }},
    {"Bq v2_user_setbasicinfo display_name=Lin birthday=1990-01-02 password=pw",
     [] { return vl_v2_user_setbasicinfo("Lin", {}, "1990-01-02", "pw", ""); }},
    {"Bqs v2_user_setinterest user_id=them interest_id=3", [] { return vl_v2_user_setinterest("them", "3"); }},
    {"Bqs v2_user_comminterest user_id=them", [] { return vl_v2_user_comminterest("them"); }},
    {"N security_thirdupdate ntype=qq username=lin password=pw act=bind is_need_get=[1,1,1,1,1] uid=them",
     [] { return vl_thirdPartyUpdate("qq", "lin", "pw", "bind", "them"); }},
    {"A people_setssoconnect sina_uid=7 access_token=at expires_in=60 en=sina2 cmd=connect refresh_token=",
     [] { return vl_ssoConnect("7", "at", "60", "sina2", ""); }},
    {"A people_connectsns uid=me", vl_linkedComponyList},
    {"A people_setauthconnectsns en=renren2 cmd=connect uid=me password=pw username=lin",
     [] { return vl_setLinkOtherBlogWithType("connect", "renren2", "lin", "pw"); }},
    {"A people_setconnectsns en=douban cmd=disconnect uid=me password=pw username=lin",
     [] { return vl_setLinkOtherBlogWithType("disconnect", "douban", "lin", "pw"); }},
    {"D v2_user_share any=thing list=[1]", [] { return vl_shareLinkOrLogin(given); }},
    {"Ds people_sendupgradeweibo user_id=stored-id", vl_sendupgradeweibo},
    {"A security_upgrade -", vl_getupgradeInfo},
    {"D people_deleteiphonetoken token=push-token device_type=0 sub_app_type=0",
     [] { return vl_deleteIphonetoken(protocol::sessionId()); }},
    {"Nq v2_device_active device_identity=push-token", vl_device_identity},

    // Profile and settings
    {"A security_getsetting uid=me", vl_getUserProfile},
    {"A security_getsetting uid=them", [] { return vl_getOtherUserProfile("them"); }},
    {"D v2_user_getuser user_id=stored-id", vl_get_v2_user_info},
    {"A security_setting displayname=Lin birthday=1990-01-02 gender=f uid=me about_me=hi",
     [] {
       return vl_setUserSettingWithCountry(
           {.displayName = "Lin", .birthday = "1990-01-02", .gender = "f", .description = "hi"});
     }},
    {"A v2_user_getsyspreviewbg -", vl_getPersonal_Back_Image},
    {"A v2_user_setsystembgimage user_id=me number=3", [] { return vl_uploadUserLocationBackGround("3"); }},
    {"A search_getcountry offset=0", vl_getcountry},
    {"A search_getprovince country=cn", [] { return vl_getPovinceWithCountry("cn"); }},
    {"A search_getcity country=cn province=zj", [] { return vl_getCityWithCountry("cn", "zj"); }},
    {"B security_mode userid=me view_mode=1", [] { return vl_setImage("1"); }},
    {"B security_mode userid=me view_mode=", vl_getImageSet},
    {"A support_help -", vl_getHelpData},
    {"A support_feedback uid=me backinfo=fine", [] { return vl_feedback("fine"); }},
    {"A security_password uid=me password=new&pw", [] { return vl_pwChangeWithNewPw("new&pw"); }},
    {"A security_allpermissions id=me searchable=FALSE locpermissions=PRIVATE permissions=PUBLIC",
     [] { return vl_setPermission("PRIVATE", "FALSE", "PUBLIC"); }},
    {"C security_push userid=me action=get message_0= message_1= iphonetoken=push-token", vl_getPushSet},
    {"C security_push userid=me action=set message_0=1 message_1=2 message_2=3 at=4 comment=5 "
     "iphonetoken=push-token",
     [] { return vl_setPushPrivate(1, 2, 3, 4, 5); }},
    {"C security_sharegood userid=me shareable=1", [] { return vl_getShareGood("1"); }},
    {"C security_sharecommon userid=me shareable=0", [] { return vl_getCommonsns("0"); }},
    {"C people_setsendmsgrule uid=me is_sendmsg_limited=1", [] { return vl_setSendMsgRule("1"); }},

    // Posts
    {"A v2_place_addphotodetail any=thing list=[1]", [] { return vl_addV2placedetaileWithData(given); }},
    {"A v2_event_list type=follow num=10 uid=them since_id=9 event_id=8 mode=1",
     [] { return vl_v2getEventListWithType("follow", "10", "them", "9", "8"); }},
    {"A v2_event_list type=follow num=10 uid=them",
     [] { return vl_v2getEventListWithType("follow", "10", "them", {}, "8"); }},
    {"B place_hot offset=0 num=10 lat=31.250000 lon=121.500000 promotion=1",
     [] { return vl_focusHotOneDayWithCount("10", "0"); }},
    {"Bq v2_event_topicphotos num=10 user_id=me topics=sea since_id=9 update_time=",
     [] { return vl_v2_event_topicphotos("10", "9", "sea"); }},
    {"Bq v2_place_nearbyinfo latitude=1.5 longitude=2.5 uid=me place_id=post",
     [] { return vl_get_V2Near_Pic_PeoPle_lat("1.5", "2.5", "post"); }},
    {"A v2_place_detail offset=0 num=10 id=post picsize=PHONE uid=me",
     [] { return vl_eventV2DetailWithEventID("post", "10", "0"); }},
    {"A place_detail offset=0 num=10 id=post picsize=PHONE uid=me",
     [] { return vl_eventDetailWithEventID("post", "10", "0"); }},
    {"A v2_place_play user_id=them place_id=post", [] { return vl_addPlacePlayCount("them", "post"); }},
    {"A place_addgood placeid=post userid=me canreduce=1",
     [] { return vl_eventDetailAddGoodWithPlaceID("post"); }},
    {"A v2_place_getgoods place_id=post num=10 since_id=9 offset=0",
     [] { return vl_get_V2_GooderList("post", "10", "0", "9"); }},
    {"A v2_place_addfavorite place_id=post", [] { return vl_addfavorWithPlaceID("post"); }},
    {"A v2_place_removefavorite place_id=post", [] { return vl_removefavorWithPlaceID("post"); }},
    {"A security_sharegood shareable=1 place_id=post", [] { return vl_setGood_Place_Id("post", "1"); }},
    {"A place_delplace placeids=post uid=them", [] { return vl_delPlace("post", "them"); }},
    {"A place_inappropriate id=post report_type=2 report_reason=rude",
     [] { return vl_inappropriateWithEvnetID("post", "2", "rude"); }},
    {"H v2_user_home id=them selfid=me",
     [] { return vl_newV2MePeopleDetailWithPeopleID("them", "", "me", false); }},
    {"H v2_user_home id=me selfid=me lat=31.250000 lon=121.500000",
     [] { return vl_newV2MePeopleDetailWithPeopleID("me", {}, "me", false); }},
    {"H v2_user_home display_name=Lin selfid=me lat=31.250000 lon=121.500000",
     [] { return vl_newV2MePeopleDetailWithPeopleID("them", "Lin", "me", true); }},
    {"C v2_user_calendarlist display_name=Lin selfid=me since_id=9",
     [] { return vl_v2getPersonalCalenderlist("them", "9", "Lin", "me", false); }},
    {"C v2_user_calendarlist id=them since_id=9", [] { return vl_V2newMegetImageListWithUserId("them", "9"); }},
    {"C v2_user_photos user_id=them since_id=9 num=10", [] { return vl_v2getPersonalList("them", "9", "10"); }},
    {"A v2_user_photoinsingleday num=10 user_id=them date=2013-11-05 since_id=9",
     [] { return vl_V2meMoreImageViewData("them", "10", "2013-11-05", "9"); }},
    {"C v2_user_goodlist user_id=them offset=0 num=10 since_id=9",
     [] { return vl_v2_placeGoodList("v2_user_goodlist", "them", "0", "10", "9"); }},
    {"C people_calendar userid=them from_date=2013", [] { return vl_getImageListWithUserId("them", "2013"); }},

    // Comments
    {"A v2_place_commentlist place_id=post num=10 picsize=PHOTO offset=0 since_id=9",
     [] { return vl_v2getcomment("post", "10", "0", "PHOTO", "9"); }},
    {"A v2_place_comment offset=0 num=10 place_id=post content=text user_id=me",
     [] { return vl_v2addCommentWithContent("text", "post", "10", "0"); }},
    {"A v2_place_replycomment offset=0 num=10 place_id=post content=text user_id=me reply_user_id=them "
     "old_content=old is_remind=1 is_comment=0 comment_id=c1",
     [] { return vl_v2replyCommentWithContent(answer); }},
    {"A place_replycomment offset=0 num=10 id=post comment=text uid=me reply_uid=them old_comment=old is_remind=1 "
     "is_comment=0",
     [] { return vl_replyCommentWithContent(answer); }},
    {"A place_removecomment comment_id=c1", [] { return vl_removeComment("c1"); }},
    {"A v2_place_commentplay comment_id=c1", [] { return vl_addCommentPlacePlayCount("c1"); }},
    {"A v2_place_thirdcommentslist place_id=post num=10 offset=0 type=sina2",
     [] { return vl_v2_place_thirdcommentslist("post", "10", "0", "sina2"); }},
    {"A v2_place_replythirdcomment content=text weibo_id=w1 comment_id=c1 type=sina2 place_id=post",
     [] { return vl_v2_place_replythirdcomment("text", "w1", "c1", "post", "sina2"); }},

    // Messages
    {"A v2_message_contactlist userid=me num=10 offset=0", [] { return vl_v2message_contactslist("10", "0"); }},
    {"A v2_message_conversation selfid=me userid=them num=10 offset=0",
     [] { return vl_v2message_conversation("10", "0", "them"); }},
    {"A v2_message_conversation selfid=me userid=them since_id=9",
     [] { return vl_v2message_conversationwithsinceid("9", "them"); }},
    {"A message_deleteall selfid=me userid=them", [] { return vl_message_deleteall("them"); }},
    {"B message_write list=[\"them\"] body=text subject= userid=me",
     [] { return vl_writeMessage("them", "text"); }},
    {"B message_delete list=[\"m1\"] userid=me", [] { return vl_deleteMessageWithIDs("m1"); }},
    {"Bq v2_message_sendletter receive_id=them content=text response_id=222",
     [] { return vl_messageV2sendletter("text", "them", "222"); }},
    {"A v2_message_newmsg user_id=me visitor_num=6 adv_num=1 fromquarvo=false latitude=31.250000 "
     "longitude=121.500000",
     vl_v2message_newmessage},
    {"D v2_message_remindlist uid=me message_type=at folder_type=in offset=0 num=10 selfid=me",
     [] { return vl_v2getMessageList("at", "in", "0", "10", QJsonArray(), ""); }},
    {"D v2_message_remindlist uid=me message_type=at folder_type=in offset=0 num=10 is_need_filtrate=[1,2] "
     "selfid=me",
     [] {
       return vl_v2getMessageList("at", "in", "0", "10", QJsonArray{1, 2});
     }},
    {"D v2_message_remindlist uid=me message_type=at folder_type=in offset=0 num=10 is_need_filtrate=[] "
     "since_id=9 "
     "selfid=me",
     [] { return vl_v2getMessageList("at", "in", "0", "10", QJsonArray(), "9"); }},
    {"D v2_message_remindlist uid=me message_type=at folder_type=in offset=0 num=10",
     [] { return vl_v2getMessageList("at", "in", "0", "10", {}, "9"); }},
    {"Bqs v2_user_push_statistics user_id=them push_content={\"any\":\"thing\",\"list\":[1]}",
     [] { return vl_get_v2_user_push_statistics("them", given); }},
    {"Bq message_havenewmsg uid=me log=fell type=0", [] { return vl_getMessageNewWithMistakeInfo("fell"); }},
    {"Bq message_havenewmsg uid=me log={\"any\":\"thing\",\"list\":[1]} type=1",
     [] { return vl_getImageMistakeInfo(given); }},
    {"Bq v2_message_newconversation since_id=9", [] { return vl_getMessageConversationNew("9"); }},

    // People
    {"C v2_user_getfans user_id=them num=10 offset=0 since_id=9",
     [] { return vl_getPeopleListType("v2_user_getfans", "them", "10", "0", "9"); }},
    {"D web_searchmy any=thing list=[1]", [] { return vl_getFollowersAll(given); }},
    {"B people_addfollow followid=them uid=me comment= type=", [] { return vl_addFollow("them", ""); }},
    {"B people_delfollow followid=them uid=me", [] { return vl_deleteFollow("them"); }},
    {"A v2_user_recommend user_id=them latitude=1.5 longitude=2.5 distance=5",
     [] { return vl_getRecommend("them", "1.5", "2.5", "5"); }},
    {"A v2_relation_recommendignore user_id=them", [] { return vl_recommendIgnore("them"); }},
    {"B zombie_shake user_id=them", [] { return vl_waveZombieShake("them"); }},
    {"B people_wave userid=them selfid=me", [] { return vl_wavePeople("them"); }},
    {"B people_block userid=them selfid=me action=block", [] { return vl_blockPeople("them", "block"); }},
    {"A search_searchuser searchkey=lin selfid=viewer num=10 lat=1.5 lon=2.5 searchfriend=1 fromquarvo=false "
     "distance=5 offset=0",
     [] {
       return vl_searchUserWithKeyword({"lin", "false", "1.5", "2.5", "1", "10", "0", "viewer", "5"});
     }},
    {"A search_advusersearch lat=1.5 lon=2.5 age= country= province= city=hz gender= offset=0 num=10 selfid=me "
     "fromquarvo=FALSE",
     [] {
       return vl_advUserSearchWithData(
           {{"lat", "1.5"}, {"lon", "2.5"}, {"city", "hz"}, {"offset", "0"}, {"num", "10"}});
     }},
    {"A search_advusersearch",
     [] {
       return vl_advUserSearchWithData({{"lon", "2.5"}, {"city", "hz"}});
     }},
    {"A search_advusersearch selfid=viewer distance=5 fromquarvo=false lat=1.5 lon=2.5 country=cn province=zj "
     "city=hz gender=f age=20 num=10 offset=0 on_line=1",
     [] { return vl_searchUserWithDictance(criteria); }},
    {"A search_advusersearch lat=1.5 lon=2.5 offset=0 num=10 province=zj fromquarvo=false selfid=viewer "
     "country=cn "
     "city=hz gender=f age=20",
     [] { return vl_nearUserWithFocus(criteria); }},
    {"A people_getnearlist selfid=me num=15 lat=1.500000 lon=2.500000 fromquarvo=false offset=0 selflat=1.500000 "
     "selflon=2.500000",
     [] { return vl_mapNearByListWithLat(1.5, 2.5, "15", "0", "false"); }},
    {"A search_nearbyuser selfid=me num=15 lat=1.500000 lon=2.500000 fromquarvo=false distance=5 offset=0 "
     "selflat=1.500000 selflon=2.500000",
     [] { return vl_mapUserNearByWithLat(1.5, 2.5, "15", "0", "false", "5"); }},
    {"A v2_user_nearbyuser num=10 fromquarvo=false latitude=1.5 longitude=2.5 since_id= is_need_photo=true "
     "user_id=me",
     [] { return vl_getAddFriendNearPeople("10", "false", "1.5", "2.5", ""); }},
    {"A people_category offset=0 num=10 category=3", [] { return vl_getMePicPeopleListNumber("10", "0", "3"); }},
    {"A relation_follownewfriend uid=me offset=0 num=10 latitude=1.5 longitude=2.5",
     [] { return vl_getnewfriends("10", "0", "1.5", "2.5"); }},
    {"A relation_getrelationfollowee uid=me offset=0 num=10 type=phone",
     [] { return vl_getrelationContactfollowers("10", "0", "phone"); }},
    {"A v2_relation_getcommunityfriends user_id=me since_id=9 num=10 type=sina2",
     [] { return vl_getrelationfollowers("10", "9", "sina2"); }},
    {"B v2_relation_followlist user_id=them type=sina2", [] { return vl_getOtherLoginFriend("sina2", "them"); }},
    {"C relation_loadcontact any=thing list=[1]", [] { return vl_uploadUserContacts(given); }},
    {"C badge_list uid=them selfid=me", [] { return vl_getBadegList("them", "me"); }},
    {"C badge_detail uid=them selfid=me badge_id=b1", [] { return vl_getBadegDetail("them", "me", "b1"); }},

    // Invitations
    {"A v2_user_invite user_id=them ntype=sina2 nick=Lin pid=p1 account=lin",
     [] { return vl_invite_to_vellic("them", "sina2", "Lin", "p1", "lin"); }},
    {"A invite_emailinvite emails=[\"l@x.example\"] userid=me type=email",
     [] { return vl_invite_send_email_invite({"l@x.example"}, "email"); }},
    {"A invite_smsinvite phone_no=[\"139\",\"138\"] uid=me",
     [] {
       return vl_invite_send_sms_invite({"139", "138"});
     }},
    {"A invite_sina userid=me offset=0 num=10 keywords=lin", [] { return vl_invite_list_Sina("10", "0", "lin"); }},
    {"A people_followvellic userid=me type=1 is_follow=true", [] { return vl_invite_people_followvellic("1"); }},
    {"A invite_sinaintive userid=me touids=7 type=fans", [] { return vl_invite_sina_fans("7"); }},
    {"A invite_msn selfid=me msn_user=lin msn_pwd=pw", [] { return vl_invite_list_msnWithAccount("lin", "pw"); }},
    {"A invite_mail selfid=me mail_user=lin mail_pwd=pw mailprovider=x",
     [] { return vl_invite_list_ematilWithAccount("lin", "pw", "x"); }},

    // Places
    {"B search_lookup num=10 query=tea offset=0 lat=1.5 lon=2.5 fromquarvo=false",
     [] { return vl_listNearbyAddressWithBackCount("10", "tea", "0", "1.5", "2.5", "false"); }},
    {"B search_nearpoi num=10 offset=0 lat=1.5 lon=2.5 fromquarvo=false",
     [] { return vl_searchNearbyPOIs("10", "0", "1.5", "2.5", "false"); }},
    {"Bq location_locdesc latitude=1.5 longitude=2.5 fromquarvo=false",
     [] { return vl_location_locdesc("1.5", "2.5", "false"); }},
    {"Bq v2_location_city latitude=1.5 longitude=2.5 fromquarvo=false",
     [] { return vl_v2_location_city("1.5", "2.5", "false"); }},
    {"A search_nearbyplace lat=1.5 lon=2.5 offset=0 num=10",
     [] { return vl_nearImgWithFocus("1.5", "2.5", "0", "10"); }},
    {"A search_effect effect_type=sea num=10 offset=0 update_time=t",
     [] { return vl_searchImgWithKeyword("sea", "10", "0", "t", true); }},
    {"A search_place searchkey=sea num=10 offset=0 update_time=t",
     [] { return vl_searchImgWithKeyword("sea", "10", "0", "t", false); }},

    // Square
    {"A place_square lat=31.250000 lon=121.500000 fromquarvo=false",
     [] { return vl_getSquarViewData("place_square"); }},
    {"C place_updatesquareset index=2 type=tag value=sea", [] { return vl_addSquareType("2", "tag", "sea"); }},
    {"C place_updatesquareset index=2", [] { return vl_deleteSquareType("2"); }},
    {"A v2_place_customizedsquaredetail type=wall num=10 sub_type=sea since_id=9 update_time=",
     [] { return vl_v2getSquarBigModelListWithType("wall", "10", "sea", "9"); }},
    {"A v2_place_customizedsquaredetail type=star num=10 since_id=9",
     [] { return vl_getV2SquarPeopleListNumber("10", "star", "9"); }},
    {"A v2_place_customizedsquaredetail type=wall value=sea num=10 user_id=them fromquarvo=false latitude=1.5 "
     "longitude=2.5 since_id=9",
     [] { return vl_getV2SquareNearPeopleListNumber(nearby); }},
    {"A v2_place_customizedsquaredetail type=wall value=sea num=10 fromquarvo=false latitude=1.5 longitude=2.5 "
     "since_id=9",
     [] { return vl_getV2SquareNearPicListNumber(nearby); }},
    {"A place_customizedsquaredetail type=wall offset=0 num=10 is_need_comment=1 update_time=t place_id=post "
     "value=sea",
     [] {
       return vl_getSquarBigModelListWithType({"wall", "10", "0", "1", "t", "sea", "post"});
     }},
    {"A place_customizedsquaredetail offset=0 num=10 type=wall",
     [] { return vl_getSquarPicPeopleListNumber("10", "0", "wall"); }},
    {"A place_customizedsquaredetail type=wall value=sea offset=0 num=10",
     [] { return vl_getSquarPeopleListNumber("10", "0", "wall", "sea"); }},
    {"A place_customizedsquaredetail type=wall value=sea offset=20 num=10 user_id=them fromquarvo=false "
     "latitude=1.5 longitude=2.5",
     [] { return vl_getSquareNearPeopleListNumber(nearby); }},
    {"A place_customizedsquaredetail type=wall value=sea offset=20 num=10 fromquarvo=false latitude=1.5 "
     "longitude=2.5",
     [] { return vl_getSquareNearPicListNumber(nearby); }},
    {"A v2_user_getsquaretag type=tag", [] { return vl_v2_place_getsquaretag("tag"); }},
    {"A v2_user_addsquaretag tag=sea", [] { return vl_v2_user_addsquaretag("sea"); }},
    {"A v2_user_deletesquaretag tag=sea", [] { return vl_v2_user_deletesquaretag("sea"); }},
    {"C people_addtag userid=me tag=sea iphonetoken=push-token", [] { return vl_addTag("sea"); }},
    {"C people_deletetag userid=me tag=sea iphonetoken=push-token", [] { return vl_deleteTag("sea"); }},
    {"A adv_list latitude=1.5 longitude=2.5", [] { return vl_getAdsList("1.5", "2.5"); }},
    {"Bq v2_adv_advlist ad_pool=v7wall num=3 shift=1 latitude=31.250000 longitude=121.500000",
     [] { return vl_v2_adv_advlist("3", "1", 3); }},
    {"Bq v2_adv_advlist", [] { return vl_v2_adv_advlist("3", "1", 4); }},
    {"Bqs v2_adv_getflashadv user_id=them", [] { return vl_v2_adv_getflashadv("them"); }},
    {"D v2_adv_click user_id=stored-id adv_id=a1", [] { return vl_addADVClikeNum("a1"); }},

    // Filters and watermarks
    {"B place_getfilter version=2", [] { return vl_getFilterData("2"); }},
    {"A v2_place_getnewfilter -", vl_v2_getFilterMarketData},
    {"Bq v2_user_filteroperation user_id=me filter_id=f1 action=delete",
     [] { return vl_SetFilterOp(true, "f1"); }},
    {"B v2_user_filteroperation user_id=them filter_id=f1 action=add",
     [] { return vl_v2_user_filteroperation("them", "f1", false); }},
    {"B v2_effect_getinfo uid=me effectid=e1 local_datetime=* fromquarvo=false lat=31.250000 lon=121.500000 "
     "create_lat= create_lon= create_time=",
     [] { return vl_v2_effect_getinfo("e1", false, true); }},
    {"B v2_effect_getinfo uid=me effectid=e1 local_datetime=* fromquarvo=true create_lat=1.5 create_lon=2.5",
     [] { return vl_v2_effect_getinfo("e1", true, false, "1.5", "2.5", {}); }},
    {"B v2_effect_zipdownload uid=me version=2 filters_url=http://x.example/f.zip",
     [] { return vl_v2_effect_zipdownload("2", "http://x.example/f.zip"); }},
};

struct Expected {
  QString how, command;
  QJsonValue data = QJsonObject();

  explicit Expected(const Row& row) {
    QStringList words = QString(row.wire).split(' ');
    how = words.takeFirst();
    command = words.takeFirst();
    if (words == QStringList("-")) {
      data = QJsonValue::Undefined;
      return;
    }
    QJsonObject members;
    for (const QString& word : words) members[word.section('=', 0, 0)] = value(word.section('=', 1));
    data = members;
  }

  static QJsonValue value(const QString& text) {
    if (text == "[1,1,1,1,1]") return QJsonArray{"1", "1", "1", "1", "1"};
    const QJsonDocument json = QJsonDocument::fromJson(text.toUtf8());
    return json.isArray() ? QJsonValue(json.array()) : json.isObject() ? QJsonValue(json.object()) : text;
  }

  /// The envelope's members, in alphabetical order.
  QStringList members(bool hasSession) const {
    static const QMap<QChar, QStringList> orders{
        {'A', {"cmd", "sid", "headers", "data"}}, {'B', {"cmd", "data", "sid", "headers"}},
        {'C', {"cmd", "sid", "data", "headers"}}, {'D', {"cmd", "data", "headers", "sid"}},
        {'H', {"cmd", "headers", "sid", "data"}}, {'N', {"cmd", "headers", "data"}}};
    QStringList all = orders[how[0]];
    if (const auto sid = all.indexOf("sid"); !hasSession && sid >= 0) all.resize(sid);
    if (data.isUndefined()) all.removeAll("data");
    if (command == "v2_event_list" && hasSession) all << "id";
    all.sort();
    return all;
  }
};

QJsonObject withoutTime(QJsonObject data) {
  if (data.contains("local_datetime")) data["local_datetime"] = "*";
  return data;
}

}  // namespace

TEST(Commands, ArriveAsTheServerKnowsThem) {
  Client client;
  for (const Row& row : rows) {
    SCOPED_TRACE(row.wire);
    const Expected expected(row);
    const int countedBefore = appState().totalReq;
    client.server.forget();
    const Reply reply = row.call();
    EXPECT_TRUE(reply.arrived);
    EXPECT_FALSE(reply.message().contains("in another form")) << "a list as a text, or the other way round";
    EXPECT_EQ(appState().totalReq - countedBefore, expected.how.contains('q') ? 0 : 1);

    const QList<QJsonObject> received = client.server.received();
    ASSERT_EQ(received.size(), 1);
    const QJsonObject envelope = QJsonDocument::fromJson(received[0]["json"].toString().toUtf8()).object();
    EXPECT_EQ(envelope["cmd"], expected.command);
    EXPECT_EQ(envelope.keys(), expected.members(true));
    EXPECT_EQ(withoutTime(envelope["data"].toObject()), expected.data.toObject());
    if (expected.how[0] != 'N') {
      EXPECT_EQ(envelope["sid"], expected.how.contains('s') ? "stored-sid" : "sid");
    }
  }
}

TEST(Commands, EndWhereTheSessionIsMissing) {
  Client client;
  session().sessionID = QString();
  preferences().setSessionId({});
  for (const Row& row : rows) {
    SCOPED_TRACE(row.wire);
    client.server.forget();
    row.call();
    const QList<QJsonObject> received = client.server.received();
    ASSERT_EQ(received.size(), 1);
    EXPECT_EQ(QJsonDocument::fromJson(received[0]["json"].toString().toUtf8()).object().keys(),
              Expected(row).members(false));
  }
}

TEST(Commands, SendNothingWithoutWhatTheyAreAbout) {
  Client client;
  session().userID = QString();
  for (const auto& call : std::initializer_list<std::function<Reply()>>{
           [] { return vl_getMessageNewWithTime("t"); }, [] { return vl_getMessageNewWithMistakeInfo("fell"); },
           [] { return vl_getImageMistakeInfo(given); }, [] { return vl_getMessageConversationNew("9"); },
           [] { return vl_SetFilterOp(false, "f1"); }})
    EXPECT_FALSE(call().arrived);
  session().sessionID = QString();
  EXPECT_FALSE(vl_peopleAllQuickWrite().arrived);
  appState().bolSendToken = false;
  EXPECT_FALSE(vl_device_identity().arrived);
  EXPECT_TRUE(client.server.received().isEmpty());
}

TEST(Commands, ShowPostsAndPeopleToVisitorsToo) {
  Client client;
  preferences().setAutoLogin(false);
  session().userID = QString();
  vl_eventV2DetailWithEventID("post", "10", "0");
  vl_newV2MePeopleDetailWithPeopleID("them", {}, {}, false);
  for (const QJsonObject& each : client.server.received()) {
    const QJsonObject envelope = QJsonDocument::fromJson(each["json"].toString().toUtf8()).object();
    EXPECT_EQ(envelope["sid"], "");
    EXPECT_TRUE(envelope.contains("data"));
  }
  EXPECT_EQ(client.server.received("v2_place_detail").value(0)["data"].toObject()["uid"], "");
}

TEST(Commands, TakeThePageChainAlongWithThePoll) {
  Client client;
  preferences().removeStringWithKey("UP_ACTION");
  vl_getMessageNewWithTime("t");
  session().addAction("Feed", "Photo");
  vl_getMessageNewWithTime("t");
  const QList<QJsonObject> polls = client.server.received("message_havenewmsg");
  ASSERT_EQ(polls.size(), 2);
  EXPECT_EQ(polls[0]["data"], QJsonValue(QJsonObject{{"uid", "me"}, {"from_date", "t"}}));
  EXPECT_EQ(polls[1]["data"]["action_chain"], "Feed,Photo;");
}

TEST(Commands, FollowTheNetworkOnlyWhenAsked) {
  Client client;
  session().follow_Vellic_Str = QString("1");
  vl_thirdPartyLogin("sina2", "lin", "pw", {});
  vl_thirdPartyLogin("qq", "lin", "pw", {});
  session().follow_Vellic_Str = QString("");
  vl_thirdPartyLogin("sina2", "lin", "pw", {});
  QStringList followed;
  for (const QJsonObject& each : client.server.received())
    followed << each["data"]["follow_vellic"].toString("absent");
  EXPECT_EQ(followed, QStringList({"1", "absent", "absent"}));
}
