#pragma once

#include "core/reply.h"

/// A badge that a user has earned, or could earn.
struct BadgeDataObject {
  QString userId, badgeId, createDate, thumbnailUrl, badgeLevelName, upgradeDesc, haveBadge;

  BadgeDataObject() = default;
  explicit BadgeDataObject(const QJsonObject& from)
      : badgeId(reply::text(from, "badge_id")),
        createDate(reply::text(from, "create_date")),
        thumbnailUrl(reply::text(from, "thumbnail_url")),
        badgeLevelName(reply::text(from, "badge_level_name")),
        upgradeDesc(reply::text(from, "upgrade_desc")),
        haveBadge(reply::text(from, "have_badge")) {}
};
