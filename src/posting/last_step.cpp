#include "posting/last_step.h"

#include <QUrl>

#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/utilities.h"
#include "kit/tasks.h"
#include "protocol/posts.h"

static constexpr int longestWay = 5;  // seconds in which a request may well arrive after the client gave it up
static constexpr char addressesTell[] = "AddressesTellPictures";

LastStep::LastStep(const QVariantMap& kept)
    : file(kept["file"].toString()),
      serverTime(kept["servertime"].toDateTime()),
      sent(kept["sent"].toDateTime()),
      others(kept["others"].toStringList()),
      isMissed(kept["missed"].toBool()) {}

QVariantMap LastStep::kept() const {
  return {{"file", file}, {"servertime", serverTime}, {"sent", sent}, {"others", others}, {"missed", isMissed}};
}

bool LastStep::isNamedIn(const QJsonValue& post) const {
  const QString path = QUrl(reply::text(post, "thumbnail_url")).path();
  return !file.isEmpty() && (path + '/').contains('/' + file + '/');
}

void LastStep::learn(const QJsonObject& post) const {
  if (reply::text(post, "thumbnail_url").isEmpty()) return;
  preferences().setStringWithKey(isNamedIn(post) ? QVariant() : "NO", addressesTell);
}

/// Where the addresses of pictures don't tell: another of the same words may be from the user's other device.
bool LastStep::mayBe(const QJsonValue& post, const QJsonObject& details) const {
  if (!file.isEmpty() && preferences().getStringWithKey(addressesTell) != "NO") return false;
  const QDateTime made = ZRUtilities::serverDate(reply::text(post, "create_time"));
  constexpr const char* lengths[] = {"video_length", "audio_length"};
  return made >= serverTime && made <= serverTime.addSecs(longestWay) &&
         !others.contains(reply::text(post, "id")) &&
         reply::text(post, "title").trimmed() == reply::text(details, "title").trimmed() &&
         std::ranges::all_of(
             lengths, [&](const char* key) { return reply::integer(post, key) == reply::integer(details, key); });
}

LastStep::Answer LastStep::ask(const QJsonObject& details) const {
  for (qint64 age = std::max<qint64>(0, sent.secsTo(QDateTime::currentDateTimeUtc()));; ++age) {
    const Reply page = ZRJsonCenter::vl_v2getPersonalList(protocol::userId(), "", "20");
    if (!page.ok()) return {};
    for (const QJsonValue post : reply::list(reply::object(page.data(), "photos"), "list"))
      if (isNamedIn(post) || mayBe(post, details)) return {true, post.toObject()};
    if (age >= longestWay) return {true, {}};
    if (!kit::pause(1)) return {};
  }
}
