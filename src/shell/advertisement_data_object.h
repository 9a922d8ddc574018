#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <vector>

/// One advertisement as a reply describes it; what the reply left out is null.
struct AdvertisementDataObject {
  AdvertisementDataObject() = default;
  explicit AdvertisementDataObject(const QJsonObject&);

  QString advType;  // "DISPLAY" opens on a tap
  QString advID, imageURL, advHeight, advWidth;
  QString adv_click_url, open_banner_type, open_info_para;  // where a tap leads, and how

  double getContentHeight() const { return advHeight.toDouble() + 6; }  // of its row
  void open() const;                                                    // and lets the server count it
};

using Advertisements = std::vector<AdvertisementDataObject>;
Advertisements readAdvertisements(const QJsonArray&);
