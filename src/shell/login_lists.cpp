#include <algorithm>

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "invite/open.h"
#include "people/open.h"
#include "shell/open.h"
#include "shell/prompts.h"

namespace shell {
namespace {

/// 3 for an organisation, 2 for a star, 1 for a paying user.
QString vipLevel(const QJsonValue& data) {
  int level = 3;
  for (const char* mark : {"is_organization", "is_super_star", "is_quarvo_vip"}) {
    if (reply::text(data, mark).toLower() == "true") break;
    --level;
  }
  return QString::number(level);
}

void keepLists(const QJsonValue& data) {
  lists::keepServices(reply::list(data, "connect_list"));
  if (!preferences().getCustomShares()) preferences().setCustomShares(lists::linkedServices());

  if (reply::has(data, "quick_list")) lists::write(lists::quickInput, reply::object(data, "quick_list"));
  if (reply::has(data, "hot_tag_list")) lists::write(lists::popularTags, reply::list(data, "hot_tag_list"));
  if (reply::has(data, "activity_tag_list"))
    lists::write(lists::activityTags, reply::list(data, "activity_tag_list"));
  if (reply::has(data, "interest_list")) lists::write(lists::interests, reply::list(data, "interest_list"));
  QVariantList ownTags = reply::list(data, "user_tag_list").toVariantList();
  std::reverse(ownTags.begin(), ownTags.end());
  lists::write(lists::ownTags, ownTags);
}

}  // namespace

void saveInfo(const QJsonObject& loginReply) {
  const QJsonValue data = loginReply["data"];
  preferences().setStringWithKey("1", "K_AUTO_LOG");
  preferences().setStringWithKey(vipLevel(data), "VIP_LEVEL");
  keepLists(data);
  checkToUpGrade();
  people::loadFriendCache();
  invite::loadRecommendedUsers();
}

}  // namespace shell
