#include <gmock/gmock.h>

#include <QJsonDocument>

#include "core/log.h"
#include "core/older/more_utilities.h"
#include "core/reply.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/geometry.h"

TEST(Texts, CountAgainstALimitInHalves) {
  const std::pair<const char*, int> lengths[] = {{"", 0},     {"a", 1},   {"ab", 1}, {"abc", 2}, {"中", 1},
                                                 {"中文", 2}, {"a中", 2}, {"😀", 2},  {"é", 1}};
  for (const auto& [text, length] : lengths) EXPECT_EQ(core::getStringNumber(text), length) << text;
}

TEST(Texts, PasswordFormIsTheOneServersKnow) {
  // openssl enc -des-ede3 -K <the key's bytes> gives the same
  EXPECT_EQ(core::encipherPassword("quarvo1"), "VlpxtE9DO/0=");
  const QString key = "3a7c9e1b5d2f8a4c6d1f2a9c";
  for (const QString plain : {"", "1234567", "12345678", "密码"}) {
    const QString form = *core::encipherPassword(plain);
    EXPECT_EQ(core::TripleDES(form, 1, key), plain);
  }
  EXPECT_EQ(core::TripleDES("abc", 2, key), "PARAM ERROR");
  EXPECT_EQ(core::TripleDES("YWJj", 1, key), "ALIGNMENT");
}

TEST(Texts, AreDigestedAndEscaped) {
  EXPECT_EQ(core::MD5Hash("abc"), "900150983CD24FB0D6963F7D28E17F72");
  EXPECT_EQ(core::encodeToPercentEscapeString("a b/%~-._中"), "a%20b%2F%25~-._%E4%B8%AD");
  EXPECT_EQ(core::stringWithPercentEscape("50% & more"), "50%%20%26%20more");
  EXPECT_TRUE(core::URLDecodedString("%FF").isNull());
  EXPECT_EQ(core::UnicodeToGB2312("\\u4f60ok\\u"), "你ok\\u");
  EXPECT_EQ(ZRUtilities::escapeValue("<a> & &lt;"), "&lt;a&gt; &amp; &amp;lt;");
  EXPECT_EQ(ZRUtilities::findMyTagNamed("a=1&b=2", "b", "&"), "2");
  EXPECT_TRUE(ZRUtilities::findMyTagNamed("a=1&b=", "b", "&").isNull());
}

TEST(Texts, SecretsAreMaskedWhereverTheyStand) {
  const std::pair<const char*, const char*> texts[] = {
      {R"-({"sid":"x1","data":{"password":"a\"x2\\","uid":"5","encrypt":"1"}})-",
       R"-({"sid":"***","data":{"password":"***","uid":"5","encrypt":"1"}})-"},
      {R"-({"ua":"IPHONE_QV/7 (a,GID=x3)","access_token" : "x4"})-",
       R"-({"ua":"IPHONE_QV/7 (a,GID=***)","access_token" : "***"})-"},
      {R"-({"text":"{\"old_pwd\":\"x\\\"5\",\"uid\":\"5\"}"})-",
       R"-({"text":"{\"old_pwd\":\"***\",\"uid\":\"5\"}"})-"},
      {R"-({"captcha":1234,"iphonetoken":null})-", R"-({"captcha":"***","iphonetoken":"***"})-"},
      {R"-({"cmd":"security_password","authcode":"cut of)-", R"-({"cmd":"security_password","authcode":"***)-"},
      {"http://a.example/messages?sid=x6&uid=5", "http://a.example/messages?sid=***&uid=5"},
      {R"-({"password":""})-", R"-({"password":"***"})-"},
  };
  for (const auto& [text, safe] : texts) EXPECT_EQ(core::redacted(text).toStdString(), safe);
}

TEST(Texts, FormsTakeWhatTheServerTakes) {
  using namespace ZRUtilities;
  struct Case {
    bool (*check)(const QString&);
    const char* text;
    bool good;
  };
  const Case cases[] = {
      {emailCheck, "first.last@host.cn", true},
      {emailCheck, "A@B.COM", true},
      {emailCheck, "a@b.photo", false},
      {emailCheck, "a@b", false},
      {emailCheck, "a@b@c.com", false},
      {emailCheck, "a b@c.com", false},
      {phoneNumCheck, "1234567", false},
      {phoneNumCheck, "12345678", true},
      {phoneNumCheck, "+12345678", false},
      {phoneNumCheck, "12345678901234567", false},
      {chinaPhoneNumCheck, "13800000000", true},
      {chinaPhoneNumCheck, "17800000000", false},
      {chinaPhoneNumCheck, "138000000000", false},
      {passwordCheck, "abc12", false},
      {passwordCheck, "abc123", true},
      {passwordCheck, "abc123\n", false},
      {passwordCheck, "abc_123", false},
      {passwordCheck, "ſecret1", false},
      {displayNameCheck, "一二三四五六七八九十", true},
      {displayNameCheck, "中文中文中文中文中文中", false},
      {displayNameCheck, "a-b_c", true},
      {displayNameCheck, "a b", false},
      {displayNameCheck, "", false},
  };
  for (const Case& one : cases) EXPECT_EQ(one.check(one.text), one.good) << one.text;
  EXPECT_EQ(processPhoneNumber("13800000000", false), "8613800000000");
  EXPECT_EQ(processPhoneNumber("1380000000", false), "1380000000");
}

TEST(Dates, AreToldAsPeopleSayThem) {
  using namespace ZRUtilities;
  const QDateTime now(QDate(2014, 1, 1), QTime(12, 0));
  const auto server = [](const QDateTime& date) {
    return QLocale(QLocale::English).toString(date.toUTC(), "ddd, d MMM yyyy HH:mm:ss") + " +0000";
  };
  const std::pair<QDateTime, const char*> ages[] = {
      {now, "0s"},
      {now.addSecs(30), "1s"},
      {now.addSecs(-59), "59s"},
      {now.addSecs(-3599), "59m"},
      {now.addSecs(-7199), "1H"},
      {now.addDays(-1), "1d"},
      {now.addDays(-1).addSecs(1), "23H"},
      {now.addMonths(-1).addDays(-20), "1M"},
      {now.addYears(-3), "3y"},
      {now.addMonths(-1).addSecs(60), "30d"},
  };
  for (const auto& [date, age] : ages) EXPECT_EQ(getShortTimeInterval(server(date), now), age);
  EXPECT_EQ(getTimeInterval(server(now.addSecs(-1)), now), "1TKN_SECONDAGO");
  EXPECT_EQ(getTimeInterval(server(now.addSecs(-7200)), now), "2TKN_HOURSAGO");

  EXPECT_EQ(getVersion7TimeInterval(server(now.addSecs(-3600)), now), "TKN_TIME_TODAY 11:00");
  EXPECT_EQ(getVersion7TimeInterval(server(now.addDays(-1)), now), "2013-12-31 12:00");
  EXPECT_EQ(getVersion7TimeIntervalWithInternetTime("2014-01-02 09:05:00", now), "01-02 09:05");
  EXPECT_EQ(getDays(server(now.addSecs(-47 * 3600)), now), "1");
  EXPECT_EQ(getTimeIntervalFrom1970("Tue, 5 Nov 2013 09:05:07 +0800"), "1383613507.000000");
  EXPECT_EQ(getCurrentTimeByType(3, now), "12:00 01 JAN. 2014");
  for (const QString& answer :
       {getTimeInterval("soon", now), getVersion7TimeInterval("", now), getTimeByYearMonthDate({})})
    EXPECT_TRUE(answer.isNull());
}

TEST(Measuring, RoundsUpAndKeepsToTheLimit) {
  const QString text = "A text that is longer than the room it has";
  const double whole = ZRUtilities::getTxtLength(text, 14, 0);
  EXPECT_EQ(whole, std::ceil(whole));
  EXPECT_EQ(ZRUtilities::getTxtLength(text, 14, 100.5), 100.5);
  EXPECT_EQ(ZRUtilities::getTxtLength({}, 14, 100), 0);
  const QFont font = kit::font(14);
  EXPECT_EQ(ZRUtilities::getLastStringPoint(text, font, 1000), QPointF(whole, 0));
  EXPECT_EQ(ZRUtilities::getLastStringPoint(text, font, 0), QPointF(whole, 0));
  EXPECT_GT(ZRUtilities::getLastStringPoint(text, font, 100).y(), 0);
  EXPECT_NEAR(ZRUtilities::LantitudeLongitudeDist(0, 0, 0, 1), 111319, 1);
}

TEST(Replies, AreReadWhateverKindAMemberIs) {
  const QJsonObject json =
      QJsonDocument::fromJson(R"({"text":"a","empty":"","none":null,"number":12,"big":12345678901,
      "decimal":"3.5","list":[1],"object":{"a":1},"yes":"YES","true":true,"one":"1","no":"false"})")
          .object();
  EXPECT_EQ(reply::text(json, "text"), "a");
  EXPECT_FALSE(reply::text(json, "empty").isNull());
  EXPECT_EQ(reply::text(json, "big"), "12345678901");
  for (const char* key : {"none", "list", "object", "true", "absent"})
    EXPECT_TRUE(reply::text(json, key).isNull()) << key;
  EXPECT_EQ(reply::number(json, "decimal"), 3.5);
  EXPECT_EQ(reply::integer(json, "text", -1), -1);
  EXPECT_EQ(reply::integer(json, "big", -1), -1);
  for (const char* key : {"yes", "true", "one", "number"}) EXPECT_TRUE(reply::flag(json, key)) << key;
  for (const char* key : {"no", "none", "absent", "list", "empty"}) EXPECT_FALSE(reply::flag(json, key)) << key;
  EXPECT_TRUE(reply::list(json, "object").isEmpty());
  EXPECT_TRUE(reply::object("no object", "a").isEmpty());
  EXPECT_FALSE(reply::has(json, "none"));
}
