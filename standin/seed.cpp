#include "standin/passwords.h"
#include "standin/world.h"

namespace standin {

void seed(World& world) {
  const QString secret = sealed("quarvo1");
  const qint64 now = world.now();
  world.database.insert(
      "insert into people (account, secret, name, pinyin, avatar, joined, seen) values (?, ?, ?, ?, ?, ?, ?)",
      {"lin", secret, "林小满", "linxiaoman", "cut-7001", now, now});
}

}  // namespace standin
