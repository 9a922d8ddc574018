#include "core/cached_lists.h"

#include <QFile>
#include <algorithm>
#include <mutex>

#include "core/reply.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/files.h"

namespace lists {
namespace {

constexpr auto mark = "is_connected";
std::mutex changing;

QJsonArray withPlainMarks(QJsonArray services) {
  for (qsizetype i = 0; i < services.size(); ++i) {
    QJsonObject service = services[i].toObject();
    service[mark] = reply::flag(service, mark) ? "1" : "0";
    services[i] = service;
  }
  return services;
}

}  // namespace

/// Only this device knows who logged in here; the rest comes from the server again.
static QString fileOf(const QString& list) {
  return list == accounts ? kit::documentsFolder() + '/' + list : ZRUtilities::getPath(list);
}

QVariant read(const QString& list) { return kit::readPropertyList(fileOf(list)); }
bool write(const QString& list, const QVariant& value) { return kit::writePropertyList(fileOf(list), value); }
void remove(const QString& list) { QFile::remove(fileOf(list)); }

QStringList linkedServices() {
  QStringList linked;
  for (const QJsonValue service : QJsonArray::fromVariantList(read(services).toList()))
    if (reply::flag(service, mark)) linked.append(reply::text(service, "en"));
  return linked;
}

void keepServices(const QJsonArray& list) {
  const std::lock_guard hold(changing);
  write(services, withPlainMarks(list).toVariantList());
}

void setLinked(const QString& key, bool linked) {
  if (key == "sina2" || key == "sina") session().bindSina = QString(linked ? "true" : "false");
  const std::lock_guard hold(changing);
  QJsonArray all = QJsonArray::fromVariantList(read(services).toList());
  const auto known =
      std::find_if(all.begin(), all.end(), [&](const QJsonValue& one) { return reply::text(one, "en") == key; });
  QJsonObject service = known == all.end() ? QJsonObject{{"en", key}} : known->toObject();
  service[mark] = linked;
  if (known == all.end())
    all.append(service);
  else
    *known = service;
  write(services, withPlainMarks(all).toVariantList());
}

void forgetUser() {
  for (const char* list : {services, ownTags, squareTags}) remove(list);
}

}  // namespace lists
