#include "messages/pm_user_db.h"

#include "core/reply.h"
#include "core/utilities.h"

PMUserDB::PMUserDB(const QJsonObject& entry) : userdata(entry) {
  const QJsonObject person = reply::object(entry, "contact_summary");
  uid = reply::text(person, "id");
  displayname = reply::text(person, "display_name");
  displaynamepinyin = reply::text(person, "display_name_pinyin");
  thumbnailurl = reply::text(person, "thumbnail_url");
  content = reply::list(entry, "messages");
  newnum = countNew(content);
  ishavenew = reply::text(entry, "ishavenew");
  createtime = reply::text(entry, "create_time");
  if (createtime.contains(':')) createtime = ZRUtilities::getTimeIntervalFrom1970(createtime);
  userdata.remove("messages");
}

PMUserDB PMUserDB::ofPage(const QJsonValue& page, const QString& userId, const QString& userName) {
  QJsonObject person = reply::object(page, "contact_summary");
  person["id"] = userId;
  if (!reply::has(person, "display_name")) person["display_name"] = userName;
  return PMUserDB({{"contact_summary", person},
                   {"messages", messages::reversed(reply::list(page, "list"))},
                   {"create_time", reply::text(page, "create_time")}});
}

/// Not what the user wrote on another device, nor what they have read there.
int PMUserDB::countNew(const QJsonArray& messages) const {
  return int(std::count_if(messages.begin(), messages.end(), [this](const QJsonValue& message) {
    return reply::text(message, "sender_id", uid) == uid && !reply::flag(message, "is_read");
  }));
}

namespace messages {

qint64 place(const QJsonValue& message) { return reply::text(message, "id").toLongLong(); }

QJsonArray reversed(const QJsonArray& list) {
  QJsonArray turned;
  for (qsizetype i = list.size(); i-- > 0;) turned.append(list[i]);
  return turned;
}

}  // namespace messages
