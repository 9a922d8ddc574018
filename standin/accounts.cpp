#include "standin/accounts.h"

#include <openssl/crypto.h>

#include <QRandomGenerator>

#include "standin/passwords.h"

namespace standin {

static Outside from(const Row& row) {
  return {row["service"], row["account"], row["token"], row["person"], row.flag("linked")};
}

static Row known(World& world, const QString& service, const QString& account) {
  return world.database.row("select * from outside where service = ? and account = ?", {service, account});
}

Outside outsideLogin(World& world, const QString& service, const QString& account, const QString& password) {
  if (account.isEmpty() || password.isEmpty()) return {};
  const Row row = known(world, service, account);
  if (!row.isEmpty()) return opens(password, row["secret"]) ? from(row) : Outside();

  const Row namesake = world.database.row("select id, secret from people where account = ?", {account});
  if (!namesake.isEmpty() && !opens(password, namesake["secret"])) return {};
  world.database.change(
      "insert into outside (service, account, secret, token, person) values (?, ?, ?, ?, nullif(?, ''))",
      {service, account, sealed(password), randomText(16), namesake["id"]});
  return from(known(world, service, account));
}

Outside outsideByToken(World& world, const QString& service, const QString& account, const QString& token) {
  const Row row = known(world, service, account);
  const QByteArray kept = row["token"].toLatin1(), given = token.toLatin1();
  const bool same =
      kept.size() == given.size() && CRYPTO_memcmp(kept.constData(), given.constData(), size_t(kept.size())) == 0;
  return !kept.isEmpty() && same ? from(row) : Outside();
}

void link(World& world, const Outside& outside, const QString& person) {
  world.database.change("update outside set person = ?, linked = 1 where service = ? and account = ?",
                        {person, outside.service, outside.account});
}

QString newPerson(World& world, const QString& account, const QString& name, const QString& secret,
                  bool complete) {
  const qint64 number = world.database.number("select coalesce(max(id), 0) + 1 from people");
  const qint64 id = world.database.add("people", {{"account", account.isEmpty() ? QVariant() : account},
                                                  {"secret", secret},
                                                  {"name", name},
                                                  {"pinyin", name.toLower()},
                                                  {"country", "中国"},
                                                  {"province", "浙江"},
                                                  {"city", "杭州"},
                                                  {"lat", 30.2741},
                                                  {"lon", 120.1551},
                                                  {"avatar", QString("cut-%1").arg(9000 + number * 13)},
                                                  {"background", QString("cut-%1").arg(5000 + number * 11)},
                                                  {"complete", complete},
                                                  {"has_interests", complete},
                                                  {"joined", world.now()},
                                                  {"seen", world.now()}});
  return QString::number(id);
}

}  // namespace standin
