#include "standin/records.h"

namespace standin {

QString picture(const Asked& asked, const QString& name, int width, const char* form) {
  return name.isEmpty() ? QString()
                        : asked.world.address(QString("/pictures/%1/%2.%3").arg(name).arg(width).arg(form));
}

QJsonArray services(const Asked& asked, const QString& person) {
  static const std::pair<const char*, const char*> known[] = {
      {"sina2", "新浪微博"}, {"qq2", "腾讯微博"}, {"qqzone", "QQ空间"},     {"renren2", "人人网"},
      {"kaixin2", "开心网"}, {"douban", "豆瓣"},  {"facebook", "Facebook"}, {"twitter", "Twitter"}};
  QStringList linked;
  for (const Row& link : asked.db().rows("select service from links where person = ?", {person}))
    linked << link["service"];
  QJsonArray all;
  for (const auto& [key, name] : known)
    all << QJsonObject{
        {"en", key}, {"zh", QString::fromUtf8(name)}, {"is_connected", linked.contains(key) ? "1" : "0"}};
  return all;
}

}  // namespace standin
