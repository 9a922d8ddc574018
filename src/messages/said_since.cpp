#include "messages/said_since.h"

#include <limits>

#include "messages/pm_user_db.h"
#include "protocol/messages.h"

namespace messages {

std::optional<QJsonArray> saidSince(const QString& userId, qint64 place) {
  constexpr bool unasked = true;
  QJsonArray said;
  qint64 oldest = std::numeric_limits<qint64>::max();
  Reply page = ZRJsonCenter::vl_v2message_conversation("20", "0", userId, unasked);
  while (page.ok()) {
    const QJsonArray list = reply::list(page.data(), "list");
    for (const QJsonValue message : list)
      if (messages::place(message) > place) said.prepend(message);
    const qint64 before = std::exchange(oldest, messages::place(list.last()));
    const bool isAll = oldest <= place || oldest >= before || reply::text(page.data(), "havenextpage") == "false";
    if (isAll) return said;
    page = ZRJsonCenter::vl_v2message_conversationwithsinceid(QString::number(oldest), userId, unasked);
  }
  return {};
}

}  // namespace messages
