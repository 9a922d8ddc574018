#include "comments/unsent.h"

#include "core/preference_manager.h"
#include "core/reply.h"

static QString keyOf(const QString& user) { return user + "unsentcomments"; }

UnsentComment UnsentComment::of(const QString& user, const QString& placeId) {
  const QVariantMap kept = preferences().getValue(keyOf(user)).toMap()[placeId].toMap();
  const QJsonObject answered = QJsonObject::fromVariantMap(kept["answered"].toMap());
  return {kept["text"].toString(), CommentDataObject(answered, true), kept["newest"].toString()};
}

void UnsentComment::keep(const QString& user, const QString& placeId) const {
  const QVariantMap before = preferences().getValue(keyOf(user)).toMap();
  QVariantMap kept = before;
  kept.remove(placeId);
  if (!text.isEmpty()) {
    QVariantMap comment{{"text", text}, {"newest", newest}};
    if (!answered.user.userId.isNull())
      comment["answered"] = QVariantMap{
          {"id", answered.commentId},
          {"content", answered.content},
          {"User", QVariantMap{{"id", answered.user.userId}, {"display_name", answered.user.display_name}}}};
    kept[placeId] = comment;
  }
  if (kept != before) preferences().setStringWithKey(kept.isEmpty() ? QVariant() : kept, keyOf(user));
}

bool UnsentComment::isAmong(const QJsonArray& newestFirst, const QString& user) const {
  for (const QJsonValue& comment : newestFirst) {
    if (reply::text(comment, "id") == newest) return false;
    if (reply::text(comment["User"], "id") == user &&
        reply::text(comment, "content", "").trimmed() == text.trimmed())
      return true;
  }
  return false;
}
