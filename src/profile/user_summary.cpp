#include "profile/user_summary.h"

#include "core/reply.h"
#include "kit/text_table.h"

QString UserSummary::text(const char* key) const { return reply::text(data_, key, ""); }
bool UserSummary::isSet(const char* flag) const { return reply::flag(data_, flag); }
QString UserSummary::count(const char* key) const { return reply::text(data_, key, "0"); }

QString UserSummary::shortCount(const char* key) const {
  const int count = reply::integer(data_, key);
  if (count < 100000) return this->count(key);
  if (!kit::isEnglish()) return QString("%1万").arg(count / 10000);
  return count < 1000000 ? QString("%1k").arg(count / 1000) : QString("%1m").arg(count / 1000000);
}

/// Some people hear only from those whom they follow themselves.
bool UserSummary::mayGetMessages() const {
  const bool isLimited = isSet("is_sendmsg_limited") || isSet("sendmsg_limited");
  return !isSet("is_being_blocked") && (!isLimited || isFriend());
}

const char* UserSummary::star() const {
  return isSet("is_organization") ? "new_blue_stat.png"
         : isSet("is_super_star") ? "new_yellow_stat.png"
         : isSet("is_vip")        ? "new_red_stat.png"
                                  : nullptr;
}

void UserSummary::add(const char* count, int by) {
  data_[count] = QString::number(std::max(0, reply::integer(data_, count) + by));
}
