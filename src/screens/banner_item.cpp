#include "screens/banner_item.h"

#include "core/reply.h"

namespace {

struct Field {
  const char* key;
  QString BannerItem::*field;
};

constexpr Field fields[] = {
    {"title", &BannerItem::title},
    {"imagename", &BannerItem::image},
    {"target_id", &BannerItem::target_id},
    {"placeid", &BannerItem::placeId},
    {"op", &BannerItem::op},
    {"url", &BannerItem::webUrl},
    {"session_id", &BannerItem::session_id},
    {"id", &BannerItem::bannerId},
    {"new_type", &BannerItem::type},
    {"campid", &BannerItem::campid},
    {"open_banner_type", &BannerItem::open_banner_type},
    {"banner_click_url", &BannerItem::banner_click_url},
    {"adv_click_url", &BannerItem::adv_click_url},
    {"open_info_para", &BannerItem::open_info_para},
};

constexpr Field squareFields[] = {
    {"title", &BannerItem::squareTitle},
    {"type", &BannerItem::squareType},
    {"value", &BannerItem::squareValue},
    {"category", &BannerItem::squareCategory},
    {"category_ext", &BannerItem::squarecategory_ext},
};

}  // namespace

BannerItem::BannerItem(const QJsonObject& banner, int tag) : tag(tag) {
  for (const auto& [key, field] : fields) this->*field = reply::text(banner, key, "");
  const QJsonValue square = banner["extension"];
  if (!square.isObject()) return;
  for (const auto& [key, field] : squareFields) this->*field = reply::text(square, key, "");
}
