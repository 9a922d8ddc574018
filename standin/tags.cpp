#include "standin/records.h"
#include "standin/seed/texts.h"

namespace standin {

using namespace texts;

/// In the order in which the client draws their pictures.
QJsonArray interests() {
  static const std::pair<const char*, const char*> known[] = {{"美女", "Beauty"}, {"美食", "Food"},
                                                              {"旅行", "Travel"}, {"宠物", "Pets"},
                                                              {"型男", "Style"},  {"明星", "Stars"}};
  QJsonArray list;
  for (const auto& [chinese, english] : known)
    list << QJsonObject{{"id", list.size() + 1}, {"interest_name_cn", chinese}, {"interest_name_en", english}};
  return list;
}

QJsonObject quickTexts() {
  QJsonArray tags;
  for (const char* topic : topics.mid(0, 12)) tags << topic;
  return {{"comment", QJsonArray{"好美！", "拍得真好 [赞]", "这是哪里？", "哈哈哈 [哈哈]", "求同行！", "Lovely!"}},
          {"tag_list", tags}};
}

QJsonArray hotTags(const Asked& asked) {
  QJsonArray tags;
  for (const Row& row : asked.db().rows("select tag from tags group by tag order by count(*) desc, tag limit 16"))
    tags << row["tag"];
  return tags;
}

QJsonArray ownTags(const Asked& asked, const char* kind) {
  QJsonArray tags;
  for (const Row& row :
       asked.db().rows("select tag from own_tags where person = ? and kind = ? order by rowid", {asked.me, kind}))
    tags << row["tag"];
  return tags;
}

QJsonArray activityTags() { return {"秋天", "今日天空"}; }

}  // namespace standin
