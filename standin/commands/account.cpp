#include <QRegularExpression>
#include <QUrl>

#include "standin/accounts.h"
#include "standin/command.h"
#include "standin/passwords.h"
#include "standin/records.h"

namespace standin {

static QString newSession(const Asked& asked, const QString& person) {
  const QString sid = randomText(32);
  asked.db().change("insert into sessions values (?, ?)", {sid, person});
  asked.db().change("update people set seen = max(seen, ?) where id = ?", {asked.world.now(), person});
  return sid;
}

/// What every kind of log-in answers with.
static Answer signedIn(const Asked& before, const QString& id) {
  Asked asked = before;
  asked.me = id;
  const Row me = asked.db().row("select * from people where id = ?", {id});
  const QJsonArray linked = services(asked);
  return done(QJsonObject{{"sid", newSession(asked, id)},
                          {"USER_ID", id},
                          {"DISPLAY_NAME", me["name"]},
                          {"THUMBNAIL_URL", picture(asked, me["avatar"], 160)},
                          {"is_quarvo_vip", me.flag("vip")},
                          {"is_organization", me.flag("organization")},
                          {"is_super_star", me.flag("star")},
                          {"is_update_info", me.flag("complete")},
                          {"hasinterests", me.flag("has_interests")},
                          {"interest_list", interests()},
                          {"LATITUDE", me["lat"]},
                          {"LONGITUDE", me["lon"]},
                          {"connect_list", linked},
                          {"bind", linked.first()["is_connected"].toString() == "1"},
                          {"is_open_sina_invite", "0"},
                          {"changed_display_name", "1"},
                          {"is_first_login", "0"},
                          {"token", asked.text("iphonetoken")},
                          {"description", QJsonArray()},
                          {"URL", ""},
                          {"quick_list", quickTexts()},
                          {"hot_tag_list", hotTags(asked)},
                          {"user_tag_list", ownTags(asked, "post")},
                          {"activity_tag_list", activityTags()}});
}

static QString passwordOf(const Asked& asked) {
  const QString sent = asked.text("password");
  return asked.text("encrypt") == "1" ? deciphered(sent, asked.world.options.passwordKey) : sent;
}

static Answer wrongPassword(const Asked& asked) {
  return loggedOut(asked.say("Wrong account or password.", "帐号或密码不对"));
}

/// Clients write a mobile number with or without the country before it.
static QString accountOf(const QString& typed) {
  static const QRegularExpression withCountry("^86(1\\d{10})$");
  const auto number = withCountry.match(typed);
  return number.hasMatch() ? number.captured(1) : typed.trimmed().toLower();
}

static Answer login(const Asked& asked) {
  const QString account = accountOf(asked.text("username"));
  const Row person = asked.db().row(
      "select id, secret from people where account = ?1 or (?1 != '' and (email = ?1 or phone = ?1))", {account});
  const QString password = passwordOf(asked);
  return !password.isEmpty() && opens(password, person["secret"]) ? signedIn(asked, person["id"])
                                                                  : wrongPassword(asked);
}

static Answer enter(const Asked& asked, const Outside& outside) {
  if (outside.account.isEmpty()) return wrongPassword(asked);
  if (outside.linked) return signedIn(asked, outside.person);
  if (!outside.person.isEmpty())  // theirs too, it seems: are the two to be one?
    return done(QJsonObject{{"uid", outside.person},
                            {"ntype", outside.service},
                            {"username", outside.account},
                            {"password", outside.token}});
  const QString person = newPerson(asked.world, {}, outside.account, {}, true);
  link(asked.world, outside, person);
  return signedIn(asked, person);
}

/// Clients send the password that was typed, or the token that the service's web page or an earlier log-in gave.
static Outside outsideOf(const Asked& asked) {
  const QString service = asked.text("ntype"), account = asked.text("username"), password = passwordOf(asked);
  const Outside known = outsideByToken(asked.world, service, account, password);
  return known.account.isEmpty() ? outsideLogin(asked.world, service, account, password) : known;
}

static Answer outsideServiceLogin(const Asked& asked) { return enter(asked, outsideOf(asked)); }

static Answer signOnLogin(const Asked& asked) {
  return enter(asked,
               outsideByToken(asked.world, asked.text("type"), asked.text("uid"), asked.text("access_token")));
}

static Answer connectAccounts(const Asked& asked) {
  const Outside outside = outsideOf(asked);
  if (outside.account.isEmpty()) return wrongPassword(asked);
  const bool yes = asked.text("act") == "true" && outside.person == asked.text("uid");
  const QString person = yes ? outside.person : newPerson(asked.world, {}, outside.account, {}, true);
  link(asked.world, outside, person);
  return signedIn(asked, person);
}

static Answer unlink(const Asked& asked, const QString& service) {
  asked.db().change("update outside set linked = 0 where person = ? and service = ?", {asked.me, service});
  return done();
}

static Answer linkTo(const Asked& asked, const Outside& outside) {
  if (outside.account.isEmpty()) return refused(asked.say("That account or password is wrong.", "帐号或密码不对"));
  if (outside.linked && outside.person != asked.me)
    return refused(asked.say("Somebody else has linked this account.", "这个帐号已被别人绑定"));
  link(asked.world, outside, asked.me);
  return done();
}

static Answer setLink(const Asked& asked) {
  const QString service = asked.text("en");
  if (asked.text("cmd") == "disconnect") return unlink(asked, service);
  return linkTo(asked, outsideLogin(asked.world, service, asked.text("username"), asked.text("password")));
}

static Answer signOnLink(const Asked& asked) {
  return linkTo(asked,
                outsideByToken(asked.world, asked.text("en"), asked.text("sina_uid"), asked.text("access_token")));
}

static Answer links(const Asked& asked) { return done(QJsonObject{{"data", services(asked)}}); }

static Answer terms(const Asked& asked) {
  return done(QJsonObject{{"url", asked.world.address("/pub/web/hybrid/termsandconditions/index.php?lang=" +
                                                      asked.headers["lang"].toString())}});
}

static Answer mayRegister(const Asked&) { return done(QJsonObject{{"data", "1"}}); }

static Answer failed(const QString& message, int error) {
  Answer no = refused(message);
  no["data"] = QJsonObject{{"err", error}};
  return no;
}

static bool taken(const Asked& asked, const QString& account) {
  return asked.db().number("select count(*) from people where ?1 in (account, email, phone)", {account}) > 0;
}

static bool codeFits(const Asked& asked, const QString& phone, const QString& code) {
  return !code.isEmpty() && asked.db().change("delete from codes where phone = ? and code = ?", {phone, code}) > 0;
}

/// Whoever signed up with this number or address and hasn't finished the profile. They have proved once more that
/// it is theirs, so they go on where they were.
static QString unfinished(const Asked& asked, const QString& account) {
  return asked.db().text("select id from people where account = ? and not complete", {account});
}

/// No message leaves this machine: what it would say comes with the answer.
static Answer sent(const Asked& asked, const char* english, const char* chinese, const QJsonObject& data = {}) {
  Answer answer = done(data);
  answer["msg"] = asked.say(english, chinese);
  return answer;
}

/// Whoever has forgotten their password gets quarvo1.
static Answer sendPassword(const Asked& asked, const QString& account, const QJsonObject& answer,
                           const QString& nobody) {
  const QString person =
      asked.db().text("select id from people where ?1 != '' and ?1 in (account, email, phone)", {account});
  if (person.isEmpty()) return failed(nobody, 1);
  asked.db().change("update people set secret = ? where id = ?", {sealed("quarvo1"), person});
  return sent(asked, "This demonstration sends nothing. Your new password is quarvo1.",
              "演示服务器发不了信息，你的新密码是 quarvo1。", answer);
}

static Answer sendCode(const Asked& asked) {
  asked.db().change("insert or replace into codes values (?, '123456')", {asked.text("phone")});
  return sent(asked, "This demonstration can't reach your phone. Your code is 123456.",
              "演示服务器发不了短信，验证码是 123456。");
}

static Answer registerAccount(const Asked& asked) {
  const QString account = asked.text("login_name").trimmed().toLower(), password = asked.text("password");
  if (account.isEmpty()) return failed(asked.say("Please type an account.", "请输入帐号"), 1);
  if (asked.text("reg_type") == "phone" && !codeFits(asked, account, asked.text("captcha")))
    return failed(asked.say("That code is wrong.", "验证码不对"), 2);
  const QString secret = password.isEmpty() ? "" : sealed(password);
  QString person = asked.text("reg_type") == "phone" ? unfinished(asked, account) : QString();
  if (person.isEmpty() && taken(asked, account))
    return failed(asked.say("This account exists already.", "这个帐号已被注册"), 3);
  if (person.isEmpty())
    person = newPerson(asked.world, account, account, secret, false);
  else if (!secret.isEmpty())
    asked.db().change("update people set secret = ? where id = ?", {secret, person});
  return done(QJsonObject{{"sid", newSession(asked, person)}, {"user_id", person}, {"err", "0"}});
}

static QString unescaped(QString text) {
  return text.replace("&lt;", "<").replace("&gt;", ">").replace("&amp;", "&");
}

static Answer olderRegister(const Asked& asked) {
  const bool byPhone = asked.text("regtype") == "oneclickreg";
  const QString name = QUrl::fromPercentEncoding(asked.text("dispname").toUtf8()),
                phone = unescaped(asked.text("phone"));
  if (byPhone && asked.text("authcode") != "123456")  // as the picture shows
    return failed(asked.say("That code is wrong.", "验证码不对"), 2);
  if (byPhone && name.isEmpty())  // the password is sent to the phone again
    return sendPassword(asked, accountOf(phone), QJsonObject{{"err", "0"}},
                        asked.say("Nobody has this number.", "没有这个手机号的用户"));
  QString account = byPhone ? phone : unescaped(asked.text("email")).toLower();
  if (asked.text("regtype") == "whitereg") account = "q" + randomText(4);
  if (name.isEmpty() || account.isEmpty() || taken(asked, account))
    return failed(asked.say("This account exists already.", "这个帐号已被注册"), 3);
  const QString password = unescaped(asked.text("pwd")), given = password.isEmpty() ? "quarvo1" : password;
  const QString person = newPerson(asked.world, account, name, sealed(given), true);
  return done(QJsonObject{{"err", "0"},
                          {"security_token", newSession(asked, person)},
                          {"user_id", person},
                          {"user_name", account},
                          {"THUMBNAIL_URL", ""},
                          {"password", given}});
}

static Answer remindByMail(const Asked& asked) {
  return sendPassword(asked, accountOf(asked.text("email")), QJsonObject{{"emailsend", "SUCCESS"}},
                      asked.say("Nobody has this address.", "没有这个邮箱的用户"));
}

static Answer setBasics(const Asked& asked) {
  const QString name = asked.text("display_name").trimmed();
  if (name.isEmpty()) return refused(asked.say("Please choose a name.", "请输入昵称"));
  if (asked.db().number("select count(*) from people where name = ? and id != ?", {name, asked.me}))
    return refused(asked.say("Somebody has this name already.", "这个昵称已被使用"));
  asked.db().change("update people set name = ?, pinyin = lower(?), complete = 1 where id = ?",
                    {name, name, asked.me});
  for (const char* key : {"gender", "birthday"})
    if (asked.has(key))
      asked.db().change(QString("update people set %1 = ? where id = ?").arg(key), {asked.text(key), asked.me});
  if (!asked.text("password").isEmpty())
    asked.db().change("update people set secret = ? where id = ?", {sealed(asked.text("password")), asked.me});
  return done();
}

static Answer changePassword(const Asked& asked) {
  static const QRegularExpression allowed("^[a-zA-Z0-9]{6,16}$");
  if (!allowed.match(asked.text("password")).hasMatch())
    return refused(asked.say("A password has 6 to 16 letters and digits.", "密码为6到16位字母或数字"));
  asked.db().change("update people set secret = ? where id = ?", {sealed(asked.text("password")), asked.me});
  return done(QJsonObject{{"password", "SUCCESS"}});
}

static Answer setInterest(const Asked& asked) {
  asked.db().change("update people set has_interests = 1 where id = ?", {asked.me});
  if (!asked.text("interest_id").isEmpty())
    asked.db().change("insert or ignore into own_interests values (?, ?)", {asked.me, asked.text("interest_id")});
  return done();
}

static Answer upgrade(const Asked&) { return done(QJsonObject{{"description", QJsonArray()}, {"url", ""}}); }
static Answer noted(const Asked&) { return done(); }

const Commands accountCommands = {
    {"security_login", {login, Command::Anyone}},
    {"security_thirdlogin", {outsideServiceLogin, Command::Anyone}},
    {"security_authlogin", {outsideServiceLogin, Command::Anyone}},
    {"security_ssologin", {signOnLogin, Command::Anyone}},
    {"security_thirdupdate", {connectAccounts, Command::Anyone}},
    {"security_terms", {terms, Command::Anyone}},
    {"canwhitereg", {mayRegister, Command::Anyone}},
    {"security_register", {olderRegister, Command::Anyone}},
    {"email_remind", {remindByMail, Command::Anyone}},
    {"v2_security_getcode", {sendCode, Command::Anyone}},
    {"v2_user_register", {registerAccount, Command::Anyone}},
    {"v2_user_setbasicinfo", {setBasics}},
    {"v2_user_setinterest", {setInterest}},
    {"security_password", {changePassword}},
    {"people_connectsns", {links}},
    {"people_setssoconnect", {signOnLink}},
    {"people_setauthconnectsns", {setLink}},
    {"people_setconnectsns", {setLink}},
    {"security_upgrade", {upgrade, Command::Anyone}},
    {"v2_device_active", {noted, Command::Anyone}},
    {"people_deleteiphonetoken", {noted, Command::Anyone}},
    {"people_sendupgradeweibo", {noted}},
    {"v2_user_share", {noted}},
    {"v2_user_push_statistics", {noted, Command::Anyone}},
};

}  // namespace standin
