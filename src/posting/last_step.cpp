#include "posting/last_step.h"

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/tasks.h"
#include "protocol/posts.h"

static constexpr int longestWay = 5;  // seconds in which a request may well arrive after the client gave it up

LastStep::LastStep(const QVariantMap& kept)
    : serverTime(kept["servertime"].toDateTime()),
      sent(kept["sent"].toDateTime()),
      others(kept["others"].toStringList()),
      isMissed(kept["missed"].toBool()) {}

QVariantMap LastStep::kept() const {
  return {{"servertime", serverTime}, {"sent", sent}, {"others", others}, {"missed", isMissed}};
}

LastStep::Answer LastStep::ask(const QJsonObject& details) const {
  constexpr const char* lengths[] = {"video_length", "audio_length"};
  const auto isIt = [&](const QJsonValue& post) {
    return ZRUtilities::serverDate(reply::text(post, "create_time")) >= serverTime &&
           !others.contains(reply::text(post, "id")) &&
           reply::text(post, "title").trimmed() == reply::text(details, "title").trimmed() &&
           std::ranges::all_of(lengths, [&](const char* key) {
             return reply::integer(post, key) == reply::integer(details, key);
           });
  };
  for (qint64 age = std::max<qint64>(0, sent.secsTo(QDateTime::currentDateTimeUtc()));; ++age) {
    const Reply page = ZRJsonCenter::vl_v2getPersonalList(protocol::userId(), "", "20");
    if (!page.ok()) return {};
    for (const QJsonValue post : reply::list(reply::object(page.data(), "photos"), "list"))
      if (isIt(post)) return {true, post.toObject()};
    if (age >= longestWay) return {true, {}};
    if (!kit::pause(1)) return {};
  }
}
