#include <QRandomGenerator>

#include "standin/command.h"
#include "standin/passwords.h"
#include "standin/records.h"

namespace standin {

static QString newSession(const Asked& asked, const QString& person) {
  quint32 random[8];
  QRandomGenerator::system()->fillRange(random);
  const QString sid = QByteArray(reinterpret_cast<const char*>(random), sizeof random).toHex();
  asked.db().change("insert into sessions values (?, ?)", {sid, person});
  asked.db().change("update people set seen = ? where id = ?", {asked.world.now(), person});
  return sid;
}

/// What every kind of login answers with.
static Answer signedIn(const Asked& asked, const QString& id) {
  const Row person = asked.db().row("select * from people where id = ?", {id});
  return done(QJsonObject{
      {"sid", newSession(asked, id)},
      {"USER_ID", id},
      {"DISPLAY_NAME", person["name"]},
      {"THUMBNAIL_URL", picture(asked, person["avatar"], 160)},
      {"is_quarvo_vip", person.flag("vip")},
      {"is_organization", person.flag("organization")},
      {"is_super_star", person.flag("star")},
      {"is_update_info", person.flag("complete")},
      {"hasinterests", person.flag("has_interests")},
      {"LATITUDE", person["lat"]},
      {"LONGITUDE", person["lon"]},
      {"connect_list", services(asked, id)},
      {"bind", asked.db().text("select count(*) from links where person = ? and service = 'sina2'", {id})},
      {"is_open_sina_invite", "0"},
      {"changed_display_name", "1"},
      {"is_first_login", "0"}});
}

static Answer login(const Asked& asked) {
  const QString account = asked.text("username").trimmed();
  const QString sent = asked.text("password");
  const QString password = asked.text("encrypt") == "1" ? deciphered(sent, asked.world.options.passwordKey) : sent;
  const Row person = asked.db().row(
      "select id, secret from people where account = ?1 or (email = ?1 and ?1 != '') or (phone = ?1 and ?1 != '')",
      {account.toLower()});
  if (!password.isEmpty() && opens(password, person["secret"])) return signedIn(asked, person["id"]);
  Answer no = refused(asked.say("Wrong account or password.", "帐号或密码不对"));
  no["code"] = "000001";
  return no;
}

const Commands accountCommands = {
    {"security_login", {login, Command::Anyone}},
};

}  // namespace standin
