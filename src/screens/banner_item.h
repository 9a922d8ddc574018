#pragma once

#include <QJsonObject>
#include <QString>

/// One banner of a carousel, as a reply describes it. What the reply leaves out is an empty text.
struct BannerItem {
  BannerItem() = default;
  BannerItem(const QJsonObject&, int tag);

  QString title, image;
  int tag = 0;  // its place in the carousel

  // Where a tap leads: the square's banners by the first two, the feed's by the last two
  QString webUrl, banner_click_url, adv_click_url, open_info_para;
  QString open_banner_type;
  QString bannerId;  // for the count of taps

  QString target_id, placeId, op, session_id, type, campid;
  QString squareTitle, squareType, squareValue, squareCategory, squarecategory_ext;  // null: not of the square
};
