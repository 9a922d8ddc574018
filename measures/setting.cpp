#include <sqlite3.h>

#include <QTemporaryDir>

#include "kit/store.h"
#include "measures/measures.h"

/// One setting written so that it survives a power cut.
namespace measures {

void measureSetting() {
  QTemporaryDir folder;
  kit::SettingsStore store(folder.filePath("ours"));

  sqlite3* plain = nullptr;
  sqlite3_open(folder.filePath("plain").toUtf8().constData(), &plain);
  sqlite3_exec(plain,
               "pragma journal_mode = wal; pragma synchronous = full;"
               "create table settings (key text primary key, value blob)",
               nullptr, nullptr, nullptr);
  sqlite3_stmt* write = nullptr;
  sqlite3_prepare_v2(plain, "insert or replace into settings values ('ViewMode', ?)", -1, &write, nullptr);

  const auto writePlain = [&](const QString& value) {
    const QByteArray text = value.toUtf8();
    sqlite3_bind_blob(write, 1, text.constData(), int(text.size()), SQLITE_STATIC);
    sqlite3_step(write);
    sqlite3_reset(write);
  };
  constexpr int unmeasured = 1100;  // until both logs on disk are overwritten instead of growing
  Times ours, reference;
  for (int i = 0; i < unmeasured + 2000; ++i) {
    if (i == unmeasured) {
      ours.clear();
      reference.clear();
    }
    const QString value = QString::number(i);
    const bool oursFirst = i % 2 == 0;  // the disk is busier for who comes second
    if (oursFirst) ours.push_back(timeOf([&] { store.setValue("ViewMode", value); }));
    reference.push_back(timeOf([&] { writePlain(value); }));
    if (!oursFirst) ours.push_back(timeOf([&] { store.setValue("ViewMode", value); }));
  }
  sqlite3_finalize(write);
  sqlite3_close(plain);
  report("one durable setting written", ours, reference, 1.1);
}

}  // namespace measures
