#include "standin/world.h"

#include <QDateTime>
#include <QDir>
#include <QLocale>

#include "standin/phrasebook.h"
#include "standin/schema.h"

namespace standin {

static QString made(const QString& folder) {
  QDir().mkpath(folder);
  return folder;
}

World::World(const Options& options)
    : options(options),
      database(made(options.folder) + "/standin.sqlite"),
      pictures(options.folder, options.made),
      media(options.folder, options.made, pictures) {
  database.teach("in_both", inBoth);
  if (database.number("select count(*) from sqlite_master") == 0) reset();
  layOutContacts(*this);
}

void World::reset() {
  database.script("pragma foreign_keys = off");  // can't be changed within a transaction
  Database::Transaction change(database);
  const Rows tables =
      database.rows("select name from sqlite_master where type = 'table' and name not like 'sqlite_%'");
  for (const Row& table : tables) database.change("drop table \"" + table["name"] + '"');
  database.script(schema);
  seed(*this);
  change.keep();
  database.script("pragma foreign_keys = on");
}

qint64 World::now() const { return QDateTime::currentSecsSinceEpoch(); }

QString dateText(qint64 seconds) {
  const QDateTime at = QDateTime::fromSecsSinceEpoch(seconds, Qt::OffsetFromUTC, 8 * 3600);
  return QLocale::c().toString(at, "ddd, d MMM yyyy HH:mm:ss ") + "+0800";
}

}  // namespace standin
