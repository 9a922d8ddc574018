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
  newnum = int(content.size());
  ishavenew = reply::text(entry, "ishavenew");
  createtime = reply::text(entry, "create_time");
  if (createtime.contains(':')) createtime = ZRUtilities::getTimeIntervalFrom1970(createtime);
}
